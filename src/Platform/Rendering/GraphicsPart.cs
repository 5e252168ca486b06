namespace Gloamcraft.Platform;

/// <summary>Updates the window and renders in each frame.</summary>
internal sealed class GraphicsPart : FramePart
{
    private bool focused;

    public override void Start(HostOptions options)
    {
        if (options.Mode == HostMode.None)
        {
            Window.StartWithout(options.Width, options.Height);
            Graphics.Device = new RecordingDevice();
        }
        else
        {
            PictureFile.WarmUp();
            Window.Open(options.Title, options.Width, options.Height, options.Mode == HostMode.Hidden);
            Graphics.Device = new GlDevice();
            if (options.Mode == HostMode.Window)
            {
                DisplaySleep.Prevent();
                WindowIcon.Begin(options.Icon);
            }
        }
        Screen.Start(Window.PixelWidth, Window.PixelHeight);
        focused = Window.IsFocused;
        DebugGui.Forget();
    }

    public override void Notices()
    {
        Window.Poll();
        if (Window.IsMinimised)
            Services.LocalNotifications.ShowDue();
        if (Host.Options.Mode == HostMode.Window)
        {
            DisplaySleep.ResetTimer(Clock.RealTime);
            WindowIcon.ShowWhenPainted();
        }
        Screen.Follow(Window.PixelWidth, Window.PixelHeight, Clock.RealTime);
        if (focused != Window.IsFocused)
        {
            focused = Window.IsFocused;
            if (!focused)
                WindowInput.LoseFocus();
            Host.NotifyFocus(focused);
        }
        if (Window.CloseRequested)
            Host.Quit();
    }

    public override void Render()
    {
        (Graphics.Device as RecordingDevice)?.Forget();
        Camera.RenderAll();
        DebugGui.Draw();
    }

    public override void Present()
    {
        Graphics.Device.Present(Screen.Target);
        if (!Camera.SkipsScreen)
            Window.Swap();
    }

    public override void Stop()
    {
        Screen.Stop();
        Graphics.Device.Dispose();
        Graphics.Device = new RecordingDevice();
        Window.Close();
    }
}
