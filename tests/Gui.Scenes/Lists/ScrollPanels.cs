/*
 * Lays out a map of 96 labelled tiles in a scroll view, then drags it and jumps to its lower end.
 * Build keeps the view as the target of the drag and its addon for reading and setting the
 * position.
 */
namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows a map that is larger than its viewport, and is moved by dragging, the mouse wheel and scroll bars.</summary>
public sealed class ScrollPanels : GuiScene
{
    private NGroup view = null!;
    private ScrollViewAddon addon = null!;

    protected override void Build(NRoot root)
    {
        view = Share(Add<NGroup>(Columns(root, 1f)[0], "UIPrefabs/Common/ScrollView"), 1f, 1f);
        addon = view.GetComponent<ScrollViewAddon>()!;
        var content = addon.DraggableContentHolder!.ContentGroup!;
        // Exactly 12 by 8 cells of 200. Each tile is 190 wide with 5 free on each side, so tile C4
        // lies at 405, 605.
        content.Resize(Pixels(2400f), Pixels(1600f));
        for (var x = 0; x < 12; x++)
        {
            for (var y = 0; y < 8; y++)
            {
                var tile = Add<NGroup>(content, "UIPrefabs/Common/TextRow", $"{(char)('A' + x)}{y + 1}");
                tile.Resize(Pixels(190f), Pixels(190f));
                tile.MoveTo(Pixels(x * 200f + 5f), Pixels(y * 200f + 5f));
            }
        }

        root.ForceResize();
        // Comes after the resize, so that the holder works with the final sizes.
        addon.DraggableContentHolder.ContentChanged(true);
    }

    protected override void Act(Hand hand)
    {
        hand.Drag(view, -200f, -150f);
        hand.Look("dragged");
        hand.Wait(60);
        var offset = addon.DraggableContentHolder!.ContentOffset;
        // The content moves left and up, so both offsets are negative. The limits are 50 below the
        // dragged distance.
        Hand.Expect(offset.x < -Pixels(150f) && offset.y < -Pixels(100f), $"a drag moves both ways, not {offset}");
        addon.RelativeVerticalPosition = 1f;
        hand.Wait(2);
        hand.Look("end");
        Hand.Expect(!addon.DraggableContentHolder.IsContentCutOffOnTheBottom, "the end is in view");
    }
}
