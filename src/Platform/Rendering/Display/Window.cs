using Raylib_cs;

namespace Gloamcraft.Platform;

/// <summary>The window of the operating system. Without a window, a default size is used that tests can change.</summary>
public static class Window
{
    /// <summary>Text is unreadable in a smaller window.</summary>
    private const int SmallestWidth = 640, SmallestHeight = 360;

    private const string FullScreenKey = "FullScreen";

    /// <summary>In pixels. The title bar is drawn above the window's own area.</summary>
    private const int RoomForTitleBar = 40;

    private static int width = Screen.DefaultWidth;
    private static int height = Screen.DefaultHeight;
    private static bool isVisible;
    private static bool isFullScreen;
    private static bool wasMinimised;
    private static (int Width, int Height) former;

    public static bool IsOpen { get; private set; }

    /// <summary>The size of the content in pixels.</summary>
    public static int PixelWidth => IsOpen ? Raylib.GetRenderWidth() : width;
    public static int PixelHeight => IsOpen ? Raylib.GetRenderHeight() : height;

    /// <summary>The size of the content in the units of pointer positions.</summary>
    public static int Width => IsOpen ? Raylib.GetScreenWidth() : width;
    public static int Height => IsOpen ? Raylib.GetScreenHeight() : height;

    public static bool IsFocused => !IsOpen || Raylib.IsWindowFocused();

    /// <summary>Setting it only has an effect when there is no window.</summary>
    public static bool IsMinimised { get => field || IsOpen && Raylib.IsWindowMinimized(); set; }

    /// <summary>Raised at most once per frame.</summary>
    public static event Action? MinimisedChanged;

    /// <summary>True after the user has requested to close the window.</summary>
    public static bool CloseRequested { get; private set; }

    /// <summary>The size in the units that displays and windows use. They are pixels on all systems except macOS.</summary>
    private static (int Width, int Height) Extent => OperatingSystem.IsMacOS() ? (Width, Height) : (PixelWidth, PixelHeight);

    /// <summary>The number of pixels per inch of the display, or 0 when it is unknown.</summary>
    public static float Dpi
    {
        get
        {
            if (!IsOpen)
                return 0;
            var monitor = Raylib.GetCurrentMonitor();
            var millimetres = Raylib.GetMonitorPhysicalHeight(monitor);
            return millimetres <= 0 ? 0 : Raylib.GetMonitorHeight(monitor) * 25.4f / millimetres;
        }
    }

    /// <summary>In full-screen mode, the size only takes effect when the mode ends.</summary>
    public static void Resize(int newWidth, int newHeight)
    {
        if (isVisible && isFullScreen)
        {
            former = (newWidth, newHeight);
        }
        else if (IsOpen)
        {
            Raylib.SetWindowSize(newWidth, newHeight);
        }
        else
        {
            width = newWidth;
            height = newHeight;
        }
    }

    internal static void StartWithout(int startWidth, int startHeight)
    {
        width = startWidth;
        height = startHeight;
    }

    /// <summary>Whether the window covers the display without a frame. The value is stored for the next start.</summary>
    public static bool IsFullScreen
    {
        get => isFullScreen;
        set
        {
            if (value == isFullScreen)
                return;
            isFullScreen = value;
            Preferences.Set(FullScreenKey, value ? 1 : 0);
            if (isVisible)
                FillDisplay(value);
            FullScreenChanged?.Invoke();
        }
    }

    public static event Action? FullScreenChanged;

    internal static void Open(string title, int startWidth, int startHeight, bool hidden)
    {
        XDisplay.Check();
        WglCheck.Check();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // The window continues to render while it is minimised or has no focus.
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow;
        Raylib.SetConfigFlags(flags | (hidden ? ConfigFlags.HiddenWindow : ConfigFlags.VSyncHint | ConfigFlags.HighDpiWindow));
        Raylib.InitWindow(startWidth, startHeight, title);
        if (!Raylib.IsWindowReady())
            throw new NoWindowException("No window with OpenGL 3.3 could be opened.");
        Raylib.SetExitKey(KeyboardKey.Null);
        IsOpen = true;
        isVisible = !hidden;
        CloseRequested = false;
        if (hidden)
            return;
        var scale = (float)Extent.Width / Width;
        Raylib.SetWindowMinSize(
            (int)(Math.Min(startWidth, SmallestWidth) * scale), (int)(Math.Min(startHeight, SmallestHeight) * scale));
        FitDisplay();
    }

    /// <summary>Restores the full-screen mode. It must be called after the preferences were loaded.</summary>
    internal static void RestoreFullScreen()
    {
        isFullScreen = false;
        IsFullScreen = Preferences.GetInt(FullScreenKey) != 0;
    }

    internal static void Poll()
    {
        if (IsOpen && !WindowsMessages.IsPollBlocked)
        {
            Raylib.PollInputEvents();
            // The library forgets the request at the next poll, and there are several polls in each frame.
            CloseRequested |= Raylib.WindowShouldClose();
        }
        if (wasMinimised == IsMinimised)
            return;
        wasMinimised = IsMinimised;
        MinimisedChanged?.Invoke();
    }

    internal static void Restore()
    {
        IsMinimised = false;
        if (!IsOpen)
            return;
        Raylib.RestoreWindow();
        Raylib.SetWindowFocused();
    }

    internal static void Swap()
    {
        if (IsOpen)
            Raylib.SwapScreenBuffer();
    }

    internal static void Close()
    {
        if (!IsOpen)
            return;
        IsOpen = isVisible = false;
        Raylib.CloseWindow();
    }

    internal static void FollowVerticalSync()
    {
        if (!IsOpen)
            return;
        if (Quality.VerticalSync)
            Raylib.SetWindowState(ConfigFlags.VSyncHint);
        else
            Raylib.ClearWindowState(ConfigFlags.VSyncHint);
    }

    private static void FillDisplay(bool fills)
    {
        if (fills)
            former = Extent;
        Raylib.ToggleBorderlessWindowed();
        // The library ignores the display's scale when it restores the size.
        if (!fills)
            Raylib.SetWindowSize(former.Width, former.Height);
    }

    /// <summary>Resizes and maximises a window that is larger than its display, because its edges couldn't be reached.</summary>
    private static void FitDisplay()
    {
        var monitor = Raylib.GetCurrentMonitor();
        var mostWidth = Raylib.GetMonitorWidth(monitor);
        var mostHeight = Raylib.GetMonitorHeight(monitor);
        var (ownWidth, ownHeight) = Extent;
        if (mostWidth <= 0 || mostHeight <= 0 || ownWidth <= mostWidth && ownHeight + RoomForTitleBar <= mostHeight)
            return;
        Raylib.SetWindowSize(Math.Min(ownWidth, mostWidth), Math.Min(ownHeight, mostHeight - RoomForTitleBar));
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y + RoomForTitleBar);
        // A maximised window leaves exactly the space that title bar and panels need. Some window managers ignore the request.
        Raylib.MaximizeWindow();
    }
}
