namespace Gloamcraft.Framework;

/// <summary>
/// Provides the size, aspect ratio and insets of the screen for the whole GUI. It checks them once per frame. After a change it
/// updates the scaling data and then notifies the listeners.
/// </summary>
public class DisplayChangeMonitor : GenericSingleton<DisplayChangeMonitor>
{
    private int lastScreenWidth;
    private int lastScreenHeight;
    private float lastScreenDpi;
    private bool prefsChanged;

    protected DisplayChangeMonitor()
    {
        lastScreenWidth = ScreenWidth;
        lastScreenHeight = ScreenHeight;
        AspectRatio = (float)lastScreenWidth / lastScreenHeight;
        Dimension.RecalculateScalingData();
        NEngineEvents.Update += UpdateScreenSize;
    }

    public event Action? OnScreenSizeChange;

    /// <summary>Raised after <see cref="OnScreenSizeChange"/>, when the roots have updated all layouts.</summary>
    public event Action? LayoutsUpdated;

    /// <summary>The value at the last check.</summary>
    public static float AspectRatio { get; private set; } = (float)Screen.DefaultWidth / Screen.DefaultHeight;

    /// <summary>
    /// The insets. The rectangle's minimum contains the left and top ones, and its maximum the right and bottom ones. A desktop
    /// screen has no insets.
    /// </summary>
    public static Rect ScreenSafeArea { get; set; }

    /// <summary>The current value, which may be newer than the last check.</summary>
    public static int ScreenWidth => Screen.Width;
    public static int ScreenHeight => Screen.Height;
    public static float SafeAreaLeft => ScreenSafeArea.XMin;
    public static float SafeAreaRight => ScreenSafeArea.XMax;
    public static float SafeAreaTop => ScreenSafeArea.YMin;
    public static float SafeAreaBottom => ScreenSafeArea.YMax;
    public static float SafeAreaWidth => ScreenWidth - (SafeAreaLeft + SafeAreaRight);
    public static float SafeAreaHeight => ScreenHeight - (SafeAreaTop + SafeAreaBottom);
    public static bool DeviceHasSafeArea =>
        !Scalar.Approximately(SafeAreaWidth, ScreenWidth) || !Scalar.Approximately(SafeAreaHeight, ScreenHeight);

    /// <summary>Makes the next check recalculate the data and notify the listeners even if nothing has changed.</summary>
    public void MarkPrefsDirty() => prefsChanged = true;

    public void UpdateScreenSize()
    {
        var width = ScreenWidth;
        var height = ScreenHeight;
        if (width > height != lastScreenWidth > lastScreenHeight)
            return;
        var same = height == lastScreenHeight && MathUtil.Approximately(Dimension.ScreenDpi, lastScreenDpi);
        if (!same || prefsChanged)
            Dimension.RecalculateScalingData();
        if (same && width == lastScreenWidth && !prefsChanged)
            return;
        lastScreenWidth = width;
        lastScreenHeight = height;
        lastScreenDpi = Dimension.ScreenDpi;
        prefsChanged = false;
        AspectRatio = (float)width / height;
        OnScreenSizeChange?.Invoke();
        LayoutsUpdated?.Invoke();
    }
}
