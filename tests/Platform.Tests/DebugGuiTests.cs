namespace Gloamcraft.Platform.Tests;

public class DebugGuiTests
{
    [Fact]
    public void Button_is_pressed_once_and_text_field_takes_typed_text()
    {
        using var host = TestHost.Start();
        var tool = new SceneObject("Tool").AddComponent<Tool>();
        host.Step();
        host.Tap(20, 20);
        Assert.Equal(1, tool.Presses);
        host.Tap(20, 66);
        host.Type("Hi");
        host.Step();
        Assert.Equal("Hi", tool.Text);
    }

    [DisplayFact]
    public void Debug_GUI_is_drawn_over_everything()
    {
        using var host = TestHost.Start(HostMode.Hidden);
        new SceneObject("Tool").AddComponent<Tool>();
        host.Step(frames: 2);
        var pixels = Screen.Target.ReadPixels();
        Assert.NotEqual(pixels[^1], pixels[(Screen.Height - 5) * Screen.Width + 4]);
    }
}

internal sealed class Tool : Component
{
    public int Presses { get; private set; }
    public string Text { get; private set; } = "";

    protected internal override void EngineUpdate()
    {
        if (DebugGui.Button("SHOW ALL"))
            Presses++;
        DebugGui.Label("Left side");
        DebugGui.NextRow();
        Text = DebugGui.TextField(Text, 200);
    }
}
