/*
 * Sets up three sliding pages with a button for each, and changes the page first by a swipe and
 * then by a button. Both ways must end in the controller's CurrentTab, which counts from 0.
 */
namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows pages side by side that follow a swipe, and a row of buttons above them.</summary>
public sealed class Tabs : GuiScene
{
    private NGroup window = null!;
    private SlidingNavigationController controller = null!;

    protected override void Build(NRoot root)
    {
        root.SetLayout<NAbsoluteLayout>();
        window = Add<NGroup>(root, "Scenes/Tabs");
        controller = window.GetComponent<SlidingNavigationController>()!;
        // Gives the pages their sizes before the navigation is set up on them.
        controller.DraggableContentHolder!.ContentGroup!.ForceResize();
        controller.SetupNavigation(new[] { "Cards", LongGerman, Japanese });
    }

    protected override void Act(Hand hand)
    {
        hand.Drag(controller.DraggableContentHolder!, -500f, 0f, 0.15);
        hand.Look("sliding");
        // Lets the slide come to rest before the page is checked.
        hand.Wait(60);
        Hand.Expect(1, controller.CurrentTab, "the tab after a swipe");
        hand.Tap(controller.NavigationList!.GetRendererForIndex(2)!);
        hand.Wait(60);
        Hand.Expect(2, controller.CurrentTab, "the tapped tab");
        hand.Look("last");
    }
}
