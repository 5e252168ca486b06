namespace Gloamcraft.Platform;

/// <summary>Updates the input and the preferences in each frame.</summary>
internal sealed class DevicesPart : FramePart
{
    /// <summary>In other modes, tests report the input events.</summary>
    private static bool ReadsWindow => Host.Options.Mode == HostMode.Window;

    public override void Start(HostOptions options)
    {
        Platform.Input.Reset();
        SystemInformation.Forget();
        Preferences.Open(options.DataFolder);
        Window.RestoreFullScreen();
        if (ReadsWindow)
            WindowInput.Start();
    }

    /// <summary>
    /// Polls the window often between frames, because it may only report the current state. So clicks that are shorter than a
    /// frame aren't lost.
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
