using Gloamcraft.Client;

namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows what appears when the mouse rests on a component, including texts that were cut off.</summary>
public sealed class Tooltips : GuiScene
{
    private readonly List<NComponent> sources = [];

    protected override void Build(NRoot root)
    {
        InputEventManager.IsTouchInputDevice = false;
        var column = Columns(root, 1f)[0];
        sources.Clear();
        foreach (var text in new[] { "The bank opens at level 4.", LongGerman + " " + LongGerman, Arabic, Japanese })
        {
            var button = Add<ButtonZl>(column, "UIPrefabs/Common/BlueButton", "Rest here");
            button.TooltipText = text;
            sources.Add(button);
        }
        var cut = Add<NLabel>(column, "UIPrefabs/Common/Text", LongGerman + " " + LongGerman);
        cut.Label!.MaxLineCount = 1;
        cut.Label.ClipWithThreeDots = true;
        cut.Width = 300f * Dimension.ScaledPixelScale;
        sources.Add(cut);
    }

    protected override void Act(Hand hand)
    {
        for (var i = 0; i < sources.Count; i++)
        {
            hand.MoveTo(sources[i]);
            hand.Rest(1.4);
            Hand.Expect(
                TooltipOverlay.PeekInstance is { } overlay
                    && overlay.MyComponent.FindChildByPath(["Hint"])!.VisibleAndEnabled, "a tooltip");
            hand.Look((i + 1).ToString());
        }
    }
}
