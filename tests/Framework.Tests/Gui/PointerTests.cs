using System.Linq;

namespace Gloamcraft.Framework.Tests;

/// <summary>Tests that touch and mouse input reaches the components.</summary>
public class PointerTests
{
    private readonly List<string> heard = [];

    private NComponent Add(LayoutStage stage, string name, float x, float y)
    {
        var sceneObject = new SceneObject(name) { Layer = stage.Root.SceneObject.Layer };
        sceneObject.Transform.SetParent(stage.Root.Transform, false);
        var component = sceneObject.AddComponent<NComponent>();
        component.Resize(100f, 100f);
        component.MoveTo(x, y);
        component.Clickable = true;
        Listen(component, name);
        stage.Host.Step();
        return component;
    }

    private void Listen(IEventDispatcher target, string name)
    {
        void Hear(EventType type, Func<EventArgs, string> describe) =>
            target.Subscribe(type, args => heard.Add($"{name}.{type}{describe(args)}"));
        Hear(MouseEvents.OnPress, args => args is PressArgs { IsDown: true } ? "+" : "-");
        Hear(MouseEvents.OnPressHover, args => args is PressHoverArgs { IsOver: true } ? "+" : "-");
        Hear(MouseEvents.OnHover, args => args is HoverArgs { IsOver: true } ? "+" : "-");
        Hear(MouseEvents.OnClick, args => args is ClickArgs { LongClick: true } ? " long" : "");
        Hear(MouseEvents.OnDragStart, _ => "");
        Hear(MouseEvents.OnDrag, args => " " + ((DragArgs)args).Type);
        Hear(MouseEvents.OnDragEnd, _ => "");
        Hear(MouseEvents.OnScroll, args => $" {((ScrollArgs)args).Delta:0.0}");
        Hear(MouseEvents.OnHold, _ => "");
        Hear(MouseEvents.OnFocusChange, args => args is FocusChangedArgs { InFocus: true } ? "+" : "-");
    }

    private string Read()
    {
        var text = string.Join(", ", heard.Distinct());
        heard.Clear();
        return text;
    }

    [Fact]
    public void Tap_clicks_the_pressed_component()
    {
        using var stage = new LayoutStage();
        Add(stage, "a", 100f, 100f);
        stage.Host.Tap(150f, 150f);
        Assert.Equal(
            "a.OnPress+, a.OnPressHover+, a.OnFocusChange+, a.OnDragEnd, a.OnPress-, a.OnPressHover-, a.OnClick", Read());
        stage.Host.Tap(99f, 150f);
        Assert.Equal("a.OnFocusChange-", Read());
        Input.ReportMove(150f, 150f);
        Input.ReportButton(0, true);
        stage.Host.Step(0.1, 9);
        Input.ReportButton(0, false);
        stage.Host.Step();
        Assert.EndsWith("a.OnClick long", Read());
    }

    [Fact]
    public void Button_that_is_disabled_while_pressed_is_not_clicked()
    {
        using var stage = new LayoutStage();
        var button = Add(stage, "a", 100f, 100f);
        Input.ReportMove(150f, 150f);
        Input.ReportButton(0, true);
        stage.Host.Step();
        button.Enabled = false;
        Input.ReportButton(0, false);
        stage.Host.Step();
        Assert.DoesNotContain("a.OnClick", heard);
    }

    [Fact]
    public void Parent_of_a_pressed_button_is_released_also_if_the_button_was_destroyed()
    {
        using var stage = new LayoutStage();
        var panel = stage.Show("""
            <Object><NGroup width="300" height="300" clickable="true"/>
              <Object name="Button"><NComponent width="100" height="100" clickable="true"/></Object></Object>
            """);
        panel.MoveTo(100f, 100f);
        Input.ReportMove(150f, 150f);
        Input.ReportButton(0, true);
        stage.Host.Step();
        Assert.Equal(NComponent.UIState.Down, panel.CurrentUIState);
        panel.FindChildByPath(["Button"])!.SceneObject.Destroy();
        stage.Host.Step();
        Input.ReportButton(0, false);
        stage.Host.Step();
        Assert.Equal(NComponent.UIState.Normal, panel.CurrentUIState);
    }

    [Fact]
    public void Drag_events_go_to_the_pressed_component_with_their_direction()
    {
        using var stage = new LayoutStage();
        Add(stage, "a", 100f, 100f);
        Add(stage, "b", 300f, 100f);
        stage.Host.Drag(new Vector2(150f, 150f), new Vector2(350f, 160f));
        Assert.Equal(
            "a.OnPress+, a.OnPressHover+, a.OnFocusChange+, a.OnDragStart, a.OnDrag SwipeHorizontal, "
            + "a.OnPressHover-, a.OnDragEnd, a.OnPress-",
            Read());
    }

    [Fact]
    public void Mouse_wheel_scrolls_the_component_under_the_pointer()
    {
        using var stage = new LayoutStage();
        Add(stage, "a", 100f, 100f);
        Input.ReportMove(150f, 150f);
        stage.Host.Step();
        stage.Host.Wheel(150f, 150f, -1f);
        Assert.Equal("a.OnScroll 0.3", Read());
    }

    [Fact]
    public void Hover_events_exist_for_a_mouse_but_not_for_touch()
    {
        using var stage = new LayoutStage();
        Add(stage, "a", 100f, 100f);
        Input.ReportMove(150f, 150f);
        stage.Host.Step();
        Assert.Equal("", Read());
        Input.IsTouchDevice = false;
        Input.ReportMove(50f, 50f);
        stage.Host.Step();
        Input.ReportMove(150f, 150f);
        stage.Host.Step();
        Assert.EndsWith("a.OnHover+", Read());
    }

    [Fact]
    public void Blocking_input_ends_a_press_without_a_click_and_unblocking_takes_one_update()
    {
        using var stage = new LayoutStage();
        Add(stage, "a", 100f, 100f);
        Input.ReportMove(150f, 150f);
        Input.ReportButton(0, true);
        stage.Host.Step();
        Read();
        var input = InputEventManager.Instance;
        input.BlockMouseInput();
        input.BlockMouseInput();
        Input.ReportButton(0, false);
        stage.Host.Step();
        Assert.Equal("a.OnDragEnd, a.OnPress-, a.OnPressHover-", Read());

        input.UnblockMouseInput();
        stage.Host.Step(frames: 2);
        stage.Host.Tap(150f, 150f);
        Assert.True(input.IsMouseInputBlocked);
        Assert.Equal("", Read());
        input.UnblockMouseInput();
        Assert.True(input.IsMouseInputBlocked);
        stage.Host.Step(frames: 2);
        Assert.False(input.IsMouseInputBlocked);
        stage.Host.Tap(150f, 150f);
        Assert.EndsWith("a.OnClick", Read());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Click_after_a_short_input_block_is_not_lost(int framesHeld)
    {
        using var stage = new LayoutStage();
        Add(stage, "a", 100f, 100f);
        Input.ReportMove(150f, 150f);
        Input.ReportButton(0, true);
        stage.Host.Step();
        InputEventManager.Instance.BlockMouseInput();
        InputEventManager.Instance.UnblockMouseInput();
        stage.Host.Step(frames: framesHeld);
        Input.ReportButton(0, false);
        stage.Host.Step(frames: 3);
        Assert.DoesNotContain("OnClick", Read());

        stage.Host.Tap(150f, 150f);
        Assert.EndsWith("a.OnClick", Read());
    }

    [Fact]
    public void Second_finger_ends_the_press_without_a_click_and_starts_a_pinch()
    {
        using var stage = new LayoutStage();
        Add(stage, "a", 100f, 100f);
        var pinched = 0f;
        MultiTouchEventManager.Instance.Subscribe(
            MultiTouchEventManager.Pinch, args => pinched += ((MultiTouchEventManager.PinchEventArgs)args).Delta);
        Input.ReportMove(150f, 150f);
        Input.ReportButton(0, true);
        Input.ReportFinger(1, 250f, 150f, true);
        stage.Host.Step();
        Input.ReportFinger(1, 300f, 150f, true);
        stage.Host.Step(frames: 2);
        Assert.Equal(50f, pinched);
        Assert.DoesNotContain("OnClick", Read());
        Input.ReportFinger(1, 300f, 150f, false);
        stage.Host.Step(frames: 2);
        Assert.False(MultiTouchEventManager.Instance.IsInMultitouchMode);
    }

    [Fact]
    public void Hold_events_repeat_while_the_finger_rests()
    {
        using var stage = new LayoutStage();
        Add(stage, "a", 100f, 100f);
        Input.ReportMove(150f, 150f);
        Input.ReportButton(0, true);
        stage.Host.Step(0.05, 20);
        Assert.InRange(heard.Count(line => line == "a.OnHold"), 5, 11);
    }
}
