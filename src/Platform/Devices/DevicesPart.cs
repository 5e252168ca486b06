namespace Gloamcraft.Platform;

/// <summary>The turns of input and preferences in the frame.</summary>
internal sealed class DevicesPart : FramePart
{
    /// <summary>In the other modes tests report what happens.</summary>
    private static bool ReadsWindow => Host.Options.Mode == HostMode.Window;

    public override void Start(HostOptions options)
    {
        Platform.Input.Reset();
        SystemInformation.Forget();
        Preferences.Open(options.DataFolder);
        Window.TakeUpFullScreen();
        if (ReadsWindow)
            WindowInput.Start();
    }

    /// <summary>
    /// Where the window only tells what is pressed now, looking often keeps clicks that are shorter than a frame.
    /// </summary>
    public override void Idle()
    {
        Window.Poll();
        if (ReadsWindow)
            WindowInput.Collect();
    }

    public override void Input()
    {
        if (ReadsWindow)
        {
            WindowInput.Collect();
            WindowInput.Feed();
        }
        Platform.Input.BeginFrame();
        for (var i = 0; i < Platform.Input.Events.Count; i++)
            Host.Deliver(Platform.Input.Events[i]);
        Preferences.SaveWhenDue();
    }

    public override void Stop() => Preferences.Save();
}
