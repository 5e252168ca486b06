namespace Gloamcraft.Platform.Tests;

public sealed class WindowEventQueueTests
{
    private readonly WindowEventQueue queue = new();

    [Fact]
    public void Clicks_within_one_frame_are_delivered_one_by_one_at_their_positions()
    {
        using var host = TestHost.Start();
        for (var click = 0; click < 3; click++)
        {
            queue.Add(new WindowEvent(WindowEventKind.Move, Value: new Vector2(100 * click, 5)));
            queue.Add(new WindowEvent(WindowEventKind.Button, 0, IsDown: true));
            queue.Add(new WindowEvent(WindowEventKind.Button, 0, IsDown: false));
        }
        var seen = "";
        for (var frame = 0; frame < 7; frame++)
        {
            queue.Feed();
            host.Step();
            seen += Input.IsHeld(0) ? $"{Input.Touches[0].Position.x}" : Input.WentUp(0) ? "^" : ".";
        }
        Assert.Equal("0^100^200^.", seen);
    }

    [Fact]
    public void Text_after_the_tab_key_is_delivered_in_the_next_frame()
    {
        using var host = TestHost.Start();
        foreach (var character in "name\tword")
            queue.Add(new WindowEvent(WindowEventKind.Character, character));
        var frames = new List<string>();
        for (var frame = 0; frame < 2; frame++)
        {
            queue.Feed();
            host.Step();
            frames.Add(Input.TypedText);
        }
        Assert.Equal(["name\t", "word"], frames);
    }

    [Fact]
    public void Shortcut_within_one_frame_is_delivered_with_its_modifier()
    {
        using var host = TestHost.Start();
        Services.Clipboard.Text = "pasted";
        var keyboard = OnScreenKeyboard.Open("");
        foreach (var (key, down) in new[]
        {
            (KeyCode.LeftControl, true), (KeyCode.V, true), (KeyCode.V, false), (KeyCode.LeftControl, false),
        })
        {
            queue.Add(new WindowEvent(WindowEventKind.Key, (int)key, down));
        }

        for (var frame = 0; frame < 2; frame++)
        {
            queue.Feed();
            host.Step();
        }
        keyboard.Active = false;
        Assert.Equal(("pasted", false), (keyboard.Text, Input.IsKeyHeld(KeyCode.LeftControl)));
    }
}
