namespace Gloamcraft.Framework;

/// <summary>
/// The GUI's single source of the screen's size, shape and insets. Looks once a frame, and first brings the scaling data up
/// to date before it tells anybody of a change.
/// </summary>
public class DisplayChangeMonitor : GenericSingleton<DisplayChangeMonitor>
{
    private int lastScreenWidth;
    private int lastScreenHeight;
    private float lastScreenDpi;
    private bool prefsChanged;

    protected DisplayChangeMonitor()
    {
        (lastScreenWidth, lastScreenHeight) = (ScreenWidth, ScreenHeight);
        AspectRatio = (float)lastScreenWidth / lastScreenHeight;
        Dimension.RecalculateScalingData();
        NEngineEvents.Update += UpdateScreenSize;
    }

    public event Action? OnScreenSizeChange;

    /// <summary>As last recorded.</summary>
    public static float AspectRatio { get; private set; } = (float)Screen.DefaultWidth / Screen.DefaultHeight;

    /// <summary>
    /// The four insets: left and top as the minimum, right and bottom as the maximum. A desktop screen has none.
    /// </summary>
    public static Rect ScreenSafeArea { get; set; }

    /// <summary>Read live.</summary>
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

    /// <summary>The next look recalculates and notifies in any case.</summary>
    public void MarkPrefsDirty() => prefsChanged = true;

    public void UpdateScreenSize()
    {
        var (width, height) = (ScreenWidth, ScreenHeight);
        if (width > height != lastScreenWidth > lastScreenHeight)
            return;
        var same = height == lastScreenHeight && MathUtil.Approximately(Dimension.ScreenDpi, lastScreenDpi);
        if (!same || prefsChanged)
            Dimension.RecalculateScalingData();
        if (same && width == lastScreenWidth && !prefsChanged)
            return;
        (lastScreenWidth, lastScreenHeight, lastScreenDpi) = (width, height, Dimension.ScreenDpi);
        prefsChanged = false;
        AspectRatio = (float)width / height;
        OnScreenSizeChange?.Invoke();
    }
}
