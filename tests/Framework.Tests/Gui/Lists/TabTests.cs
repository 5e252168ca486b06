using System.Linq;

namespace Gloamcraft.Framework.Tests;

public sealed class TabTests : IDisposable
{
    private readonly LayoutStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Only_the_selected_tab_is_shown()
    {
        var window = stage.Show("""
            <Object><NGroup/><BaseTabController buttonList="@Buttons" contentGroup="@Content"/>
              <Object name="Buttons"><NList rendererTemplate="@Button"/><NHorizontalLayout/></Object>
              <Object name="Content"><NGroup/></Object>
              <Object name="Button" active="false"><TabButtonRenderer width="100" height="20"/></Object>
              <Object name="A"><BaseTab/></Object><Object name="B"><BaseTab/></Object><Object name="C"><BaseTab/></Object>
            </Object>
            """);
        var tabs = new[] { "A", "B", "C" }.Select(name => (BaseTab)window.FindChildByPath([name])!).ToList();
        var controller = window.GetComponent<BaseTabController>()!;
        var changes = new List<string>();
        controller.Subscribe(BaseTabController.TabChanged, args =>
        {
            var change = (BaseTabController.TabChangedEventArgs)args;
            changes.Add($"{change.OldTabIndex}>{change.NewTabIndex}");
        });

        controller.Tabs = tabs[..2];
        Assert.Equal("A", Shown());
        controller.ButtonList!.SelectedIndex = 1;
        Assert.Equal("B", Shown());
        controller.ChangeCurrentlyShowingTab(tabs[0]);
        Assert.Equal("A", Shown());
        Assert.Equal(["0>1", "1>0"], changes);
        // The button of a removed tab must not remain under the new ones.
        controller.Tabs = tabs[1..];
        Assert.Equal("B", Shown());
        Assert.Throws<InvalidOperationException>(() => controller.Tabs = []);

        string Shown() => string.Join("", tabs.Where(tab => tab.Visible && tab.TabActive).Select(tab => tab.Name));
    }

    [Theory]
    [InlineData(-200f, 5, 1)]   // well into the second tab
    [InlineData(-10f, 1, 1)]    // a flick that shows little of it
    [InlineData(-60f, 40, 0)]   // slowly, and not far enough
    [InlineData(60f, 1, 0)]     // nothing lies before the first
    public void Swipe_ends_on_the_right_tab(float distance, int frames, int expected)
    {
        var window = stage.Show("""
            <Object><NGroup/><NAbsoluteLayout/>
              <SlidingNavigationController draggablePanel="@Panel" navigationList="@Buttons" navigationStrategy="@"/>
              <AnimatedNavigationStrategy draggablePanel="@Panel"/>
              <Object name="Buttons"><NList rendererTemplate="@Button"/></Object>
              <Object name="Button" active="false"><NRenderer/></Object>
              <Object name="Panel">
                <NDraggableContentHolder width="300" height="200" contentGroup="@Panel/Content" movementScale="1 0 0"/>
                <NAbsoluteLayout/>
                <Object name="Content"><NGroup width="900" height="200"/><NHorizontalLayout/>
                  <Object name="1"><NGroup width="300" height="200"/></Object>
                  <Object name="2"><NGroup width="300" height="200"/></Object>
                  <Object name="3"><NGroup width="300" height="200"/></Object>
                </Object>
              </Object>
            </Object>
            """);
        var panel = (NDraggableContentHolder)window.FindChildByPath(["Panel"])!;
        var controller = window.GetComponent<SlidingNavigationController>()!;
        controller.SetupNavigation(new[] { "1", "2", "3" });
        stage.Host.Step(frames: 2);
        Assert.Equal(0, controller.CurrentTab);

        panel.Dispatch(MouseEvents.OnPress, new PressArgs(panel, true, default, true, true));
        for (var i = 0; i < frames; i++)
        {
            panel.Dispatch(MouseEvents.OnDrag, new DragArgs(
                panel, DragArgs.DragType.SwipeHorizontal, new Vector2(distance / frames, 0f), default, true, true));
            stage.Host.Step();
        }

        panel.Dispatch(MouseEvents.OnPress, new PressArgs(panel, false, default, true, true));
        stage.Host.Step(frames: 90);
        Assert.Equal(expected, controller.CurrentTab);
        Assert.Equal(-300f * expected, panel.ContentOffset.x, 1);
    }
}
