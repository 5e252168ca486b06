using Gloamcraft.Client;

namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows pages with icons as tabs, which react to swipes and taps, and a title that changes with the page.</summary>
public sealed class TabWindow : GuiScene
{
    private UITabsController window = null!;

    protected override void Build(NRoot root)
    {
        root.SetLayout<NAbsoluteLayout>();
        var shown = Add<NGroup>(root, "Scenes/TabWindow");
        Fill(shown, 60f);
        window = shown.GetComponent<UITabsController>()!;
    }

    protected override void Act(Hand hand)
    {
        hand.Drag(window.DraggablePanel!, -600f, 0f, 0.2);
        hand.Wait(50);
        Hand.Expect(1, window.CurrentTabIndex, "the page after a swipe");
        hand.Look("swiped");
        hand.Tap(window.TabNavigationList!.Renderers[2]);
        hand.Wait(8);
        hand.Look("gliding");
        hand.Wait(50);
        Hand.Expect(2, window.CurrentTabIndex, "the tapped page");
        hand.Look("tapped");
    }
}
