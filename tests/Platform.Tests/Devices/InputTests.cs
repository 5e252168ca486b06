using System.Linq;

namespace Gloamcraft.Platform.Tests;

public class InputTests
{
    private sealed class Listener : Component
    {
        public readonly List<GuiEvent> Heard = new();
        protected internal override void EngineGuiEvent(GuiEvent happened) => Heard.Add(happened);
    }

    private static Listener Listen(TestHost host)
    {
        var listener = new SceneObject("Listener").AddComponent<Listener>();
        host.Step();
        return listener;
    }

    [Fact]
    public void Events_arrive_in_order_with_one_mouse_move_per_frame()
    {
        using var host = TestHost.Start();
        var listener = Listen(host);
        Input.ReportMove(5, 5);
        Input.ReportMove(10, 20);
        Input.ReportButton(0, true);
        Input.ReportButton(0, false);
        host.Step();
        Assert.Equal(
            [GuiEventType.MouseMove, GuiEventType.MouseDown, GuiEventType.MouseUp], listener.Heard.Select(heard => heard.Type));
        Assert.Equal(new Vector2(10, 20), listener.Heard[0].Delta);
        Assert.Equal(new Vector2(10, 20), listener.Heard[1].MousePosition);
        // A press that is shorter than a frame still counts.
        Assert.True(Input.WentDown(0) && Input.WentUp(0) && !Input.IsHeld(0));
        Assert.Equal(new Vector3(10, Screen.Height - 21, 0), Input.PointerPosition);
        host.Step();
        Assert.False(Input.WentDown(0) || Input.WentUp(0));
    }

    [Fact]
    public void Mouse_is_reported_as_touch_0()
    {
        using var host = TestHost.Start();
        Input.ReportMove(10, 20);
        host.Step();
        Assert.Empty(Input.Touches);
        Input.ReportButton(0, true);
        host.Step();
        Assert.Equal(new Touch(0, new Vector2(10, Screen.Height - 21), TouchPhase.Began), Assert.Single(Input.Touches));
        host.Step();
        Assert.Equal(TouchPhase.Stationary, Input.Touches[0].Phase);
        Input.ReportMove(11, 20);
        Input.ReportFinger(1, 50, 60, true);
        host.Step();
        Assert.Equal([TouchPhase.Moved, TouchPhase.Began], Input.Touches.Select(touch => touch.Phase));
        Input.ReportButton(0, false);
        host.Step();
        Assert.Equal(TouchPhase.Ended, Input.Touches[0].Phase);
        host.Step();
        Assert.Equal(1, Assert.Single(Input.Touches).FingerId);
    }

    [Fact]
    public void Wheel_notch_towards_the_player_scrolls_by_9()
    {
        using var host = TestHost.Start();
        var listener = Listen(host);
        host.Wheel(3, 4, -1);
        Assert.Equal(new Vector2(0, 9), listener.Heard.Last().Delta);
        Assert.Equal(GuiEventType.ScrollWheel, listener.Heard.Last().Type);
    }

    [Fact]
    public void On_screen_keyboard_receives_all_keys_and_text()
    {
        using var host = TestHost.Start();
        var listener = Listen(host);
        var keyboard = OnScreenKeyboard.Open("ab");
        host.Type("c😀d\b\b");
        Assert.Equal("abc", keyboard.Text);
        Services.Clipboard.Text = "x\ny";
        Input.ReportKey(KeyCode.LeftControl, true);
        host.Press(KeyCode.V);
        Assert.Equal("abcx y", keyboard.Text);
        Input.ReportKey(KeyCode.Return, true);
        host.Type("\nlost");
        Assert.True(keyboard.Done && !keyboard.Active && !keyboard.WasCanceled);
        Input.ReportKey(KeyCode.Return, false);
        host.Step();
        Assert.Empty(listener.Heard);

        var second = OnScreenKeyboard.Open("");
        host.Press(KeyCode.Escape);
        Assert.True(second.WasCanceled && !second.Active);
        Assert.Empty(listener.Heard);
        host.Press(KeyCode.Escape);
        Assert.Equal([GuiEventType.KeyDown, GuiEventType.KeyUp], listener.Heard.Select(heard => heard.Type));
        Assert.Equal(27, (int)listener.Heard[0].KeyCode);
    }
}
