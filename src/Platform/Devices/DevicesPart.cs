namespace Gloamcraft.Platform;

/// <summary>The turns of input and preferences in the frame.</summary>
internal sealed class DevicesPart : FramePart
{
    public override void Start(HostOptions options)
    {
        Platform.Input.Reset();
        SystemInformation.Forget();
        Preferences.Open(options.DataFolder);
    }

    /// <summary>The window only tells what is pressed now: looking often keeps clicks that are shorter than a frame.</summary>
    public override void Idle()
    {
        Window.Poll();
        ReadWindow();
    }

    public override void Input()
    {
        ReadWindow();
        Platform.Input.BeginFrame();
        for (var i = 0; i < Platform.Input.Events.Count; i++)
            Host.Deliver(Platform.Input.Events[i]);
        Preferences.SaveWhenDue();
    }

    public override void Stop() => Preferences.Save();

    /// <summary>In the other modes tests report what happens.</summary>
    static void ReadWindow()
    {
        if (Host.Options.Mode == HostMode.Window)
            WindowInput.Read();
    }
}
