/*
 * Builds a window with three pages and a list of tab buttons from an inline template, then clicks
 * the buttons. After each step it compares the current tab, the number of change events and the
 * pages that can really be seen. The test runs with the pages side by side on a draggable panel
 * and with the pages in one place.
 */
using System.Linq;

namespace Gloamcraft.Client.Tests;

public sealed class TabWindowTests : IDisposable
{
    /// <summary>
    /// xUnit creates an instance of the class for each case, so no two cases share a stage.
    /// </summary>
    private readonly LayoutStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Tab_buttons_select_their_pages(bool sideBySide)
    {
        var window = stage.Show($"""
            <Object><NGroup width="400" height="300"/><NAbsoluteLayout/>
              <UITabsController CreateDraggablePanel="{sideBySide.ToString().ToLowerInvariant()}" content="@Content"
                tabNavigationList="@Buttons" tabs="@Content/A|@Content/B|@Content/C"/>
              <UITabControllerNavigationStrategy/>
              <Object name="Buttons"><NList rendererTemplate="@Button" width="300" height="40"/><NHorizontalLayout/></Object>
              <Object name="Content"><NGroup width="400" height="200"/><NAbsoluteLayout/>
                <Object name="A"><UITab width="400" height="200"/></Object>
                <Object name="B"><UITab width="400" height="200"/></Object>
                <Object name="C"><UITab width="400" height="200"/></Object></Object>
              <Object name="Button" active="false"><TabButtonRendererZl width="100" height="40" clickable="true"/></Object>
            </Object>
            """);
        var controller = window.GetComponent<UITabsController>()!;
        // Counting starts after the window is shown, so the initial selection of A is not
        // included.
        var changes = 0;
        window.Subscribe(UITabsController.TabChanged, () => changes++);
        Assert.Equal("A", controller.CurrentTab!.Name);
        // Three pages of 400 with gaps of 30 between them: 1290 - 30 = 1260.
        if (sideBySide)
            Assert.Equal(3 * 430 - 30, controller.DraggablePanel!.ContentGroup!.Width, 0.1f);

        Tap(2);
        Assert.Equal(("C", 1), (controller.CurrentTab!.Name, changes));
        // Twenty frames of 0.05 seconds give the transition one second to end before the visible
        // pages are read.
        stage.Host.Step(0.05, 20);
        Assert.Equal(["C"], Shown());

        // Consuming the request stops a change made by a click. The subscription stays in place
        // below, yet InstantNavigateTo still reaches B.
        window.Subscribe(UITabsController.TabChangeRequested, args => args.Consume());
        Tap(1);
        Assert.Equal(("C", 1), (controller.CurrentTab!.Name, changes));
        controller.InstantNavigateTo(1);
        stage.Host.Step();
        Assert.Equal(["B"], Shown());

        void Tap(int index)
        {
            var button = controller.TabNavigationList!.Renderers[index];
            button.Dispatch(MouseEvents.OnClick, new ClickArgs(button, false, true, true));
        }

        // Side by side, neighbouring pages may be enabled too. They lie 430 apart, so a distance
        // below 200 from the left edge picks out the one in view.
        IEnumerable<string> Shown()
        {
            var left = controller.Tabs[0].Parent!.Parent!.Transform.ScreenPosition().x;
            return controller.Tabs
                .Where(tab => tab is { VisibleAndEnabled: true, IsTransparent: false })
                .Where(tab => !sideBySide || MathF.Abs(tab.Transform.ScreenPosition().x - left) < 200f)
                .Select(tab => tab.Name);
        }
    }
}
