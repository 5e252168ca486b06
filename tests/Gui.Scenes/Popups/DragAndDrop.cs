/*
 * Lets cards be dragged onto a panel that takes over the text of the dropped card. Build gives the
 * cards a drag addon and the panel a drop addon, whose event counts the drops and writes the
 * label. Act drags the first card in separate steps, so that it can check the panel while the card
 * still hangs over it.
 */
namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows cards that can be dragged after a long press, and a place where they can be dropped.</summary>
public sealed class DragAndDrop : GuiScene
{
    private readonly List<NComponent> cards = [];
    private NGroup place = null!;
    private int dropped;

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        cards.Clear();
        dropped = 0;
        foreach (var text in new[] { "Archer", LongGerman, Japanese, Arabic })
        {
            var card = Add<NGroup>(columns[0], "Scenes/Card", text);
            card.SceneObject.AddComponent<DraggableAddon>().PivotForDragging = DraggableAddon.DraggingPivot.ClickPosition;
            cards.Add(card);
        }
        place = Share(Add<NGroup>(columns[1], "UIPrefabs/Common/Panel"), 1f, 1f);
        place.Clickable = true;
        place.SceneObject.AddComponent<DropTargetAddon>();
        var look = place.SceneObject.AddComponent<ColorOverAndAlphaStateAddon>();
        look.DraggedOverColor = new Color(1f, 0.9f, 0.5f, 0.25f);
        var label = Add<NLabel>(place, "UIPrefabs/Common/Title", "Drop here");
        Fill(label, 20f);
        place.Subscribe(DropTargetAddon.DroppedOn, args =>
        {
            dropped++;
            // The cast relies on the cards being groups with a main label, as Build creates them.
            Write(label, ((NGroup)((DroppedOnEventArgs)args).SourceComponent).MainLabel!.Label!.OriginalText!);
        });
    }

    protected override void Act(Hand hand)
    {
        hand.Press(cards[0]);
        // The pointer rests for 30 frames, because a card only comes loose after a long press.
        hand.Wait(30);
        hand.MoveTo(place);
        hand.Look("over");
        // Has to be checked before the release, which ends this state.
        Hand.Expect(NComponent.UIState.DraggedOver, place.CurrentUIState, "the place's state");
        hand.Release();
        Hand.Expect(1, dropped, "the number of dropped cards");
        Hand.Expect(cards[0].VisibleAndEnabled, "the card is back");
        hand.Look("dropped");
    }
}
