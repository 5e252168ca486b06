using Gloamcraft.Client;

namespace Gloamcraft.Gui.Scenes;

/// <summary>A picture larger than its viewport, moved by drag, wheel and bars.</summary>
public sealed class ScrollPanels : GuiScene
{
    private NGroup view = null!;
    private ScrollViewAddon addon = null!;

    protected override void Build(NRoot root)
    {
        root.SetLayout<NAbsoluteLayout>();
        view = (NGroup)NDraggableContentHolderWithScrollbars.CreateContent(root, "View");
        Fill(view, 60f);
        addon = view.GetComponent<ScrollViewAddon>()!;
        var content = addon.DraggableContentHolder!.ContentGroup!;
        content.Resize(2400f, 1600f);
        for (var x = 0; x < 12; x++)
            for (var y = 0; y < 8; y++)
            {
                var tile = Paint(GuiUtil.InstantiateNComponent<NComponent>(content, "Tile"), new Color(x / 12f, y / 8f, 0.4f));
                tile.Resize(190f, 190f);
                tile.MoveTo(x * 200f + 5f, y * 200f + 5f);
            }

        addon.DraggableContentHolder.ContentChanged(true);
    }

    protected override void Act(Hand hand)
    {
        hand.Drag(view, -200f, -150f);
        hand.Wait(60);
        var offset = addon.DraggableContentHolder!.ContentOffset;
        Hand.Expect(offset.x < -150f && offset.y < -100f, $"a drag moves both ways, not {offset}");
        hand.Drag(addon.VerticalBar!.SliderComponent!, 0f, 450f);
        hand.Wait(60);
        hand.Look("moved");
        Hand.Expect(addon.RelativeVerticalPosition > 0.999f,
            "the bar moves the content to its end");
    }
}
