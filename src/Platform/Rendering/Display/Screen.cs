namespace Gloamcraft.Platform;

/// <summary>
/// The logical screen: a render target that fills the window. Black bars appear only in windows that are too narrow or too wide
/// for the layouts. All sizes and positions in the program refer to it.
/// </summary>
public static class Screen
{
    public const int DefaultWidth = 1422;
    public const int DefaultHeight = 800;

    private const int SmallestWindowWidth = 320;
    private const int SmallestWindowHeight = 200;
    private const float NarrowestAspect = 4f / 3;
    private const float WidestAspect = 2.4f;

    /// <summary>The time in seconds for which the window must keep its size before the screen is resized.</summary>
    private const double SettleSeconds = 0.25;

    private const int DepthBits = 24;

    private static float aspect = (float)DefaultWidth / DefaultHeight;
    private static int heightCap;
    private static int windowWidth = DefaultWidth;
    private static int windowHeight = DefaultHeight;
    private static int seenWidth, seenHeight;
    private static double seenSince;
    private static RenderTarget? target;

    public static int Width { get; private set; } = DefaultWidth;
    public static int Height { get; private set; } = DefaultHeight;

    /// <summary>The height that fits the window, without the limit of <see cref="SetHeight"/>.</summary>
    public static int FullHeight { get; private set; } = DefaultHeight;

    /// <summary>The number of this screen's pixels per inch, or 0 when it is unknown.</summary>
    public static float Dpi => Window.Dpi * Height / FullHeight;

    /// <summary>The area without notches and rounded corners. On a desktop it is the whole screen.</summary>
    public static Rect SafeArea => new(0, 0, Width, Height);

    /// <summary>The render target of all cameras without their own.</summary>
    public static RenderTarget Target =>
        target.Alive() ? target : target = new RenderTarget(Width, Height, DepthBits, "Screen") { Samples = Quality.SampleCount };

    /// <summary>Limits the height in pixels. 0 removes the limit.</summary>
    public static void SetHeight(int height)
    {
        heightCap = Math.Max(height, 0);
        Fit();
    }

    /// <summary>Applies a changed number of samples for anti-aliasing.</summary>
    internal static void FollowSampleCount()
    {
        if (target.Alive())
            target.Resize(Width, Height, Quality.SampleCount);
    }

    /// <summary>
    /// Converts a position in the window to pixels of this screen. Both are measured from the top left corner. Returns false for
    /// positions on the black bars.
    /// </summary>
    public static bool FromWindow(float x, float y, out Vector2 point)
    {
        var shown = ShownAt(Window.Width, Window.Height);
        point = new Vector2((x - shown.x) / shown.width * Width, (y - shown.y) / shown.height * Height);
        return point.x >= 0 && point.y >= 0 && point.x < Width && point.y < Height;
    }

    /// <summary>Returns the part of a window of this size that shows the screen.</summary>
    internal static Rect ShownAt(int width, int height)
    {
        var shownWidth = MathF.Min(width, height * aspect);
        var shownHeight = shownWidth / aspect;
        return new Rect((width - shownWidth) / 2, (height - shownHeight) / 2, shownWidth, shownHeight);
    }

    /// <summary>Calculates the size from that of the window.</summary>
    internal static void Start(int pixelWidth, int pixelHeight)
    {
        heightCap = 0;
        seenWidth = windowWidth = pixelWidth;
        seenHeight = windowHeight = pixelHeight;
        Fit();
    }

    internal static void Follow(int width, int height, double now)
    {
        if (width < SmallestWindowWidth || height < SmallestWindowHeight)
            return;
        if (width != seenWidth || height != seenHeight)
        {
            seenWidth = width;
            seenHeight = height;
            seenSince = now;
        }
        var changed = width != windowWidth || height != windowHeight;
        if (!changed || now - seenSince < SettleSeconds)
            return;
        windowWidth = width;
        windowHeight = height;
        Fit();
    }

    internal static void Stop()
    {
        EngineObject.DestroyNow(target);
        target = null;
    }

    private static void Fit()
    {
        aspect = Scalar.Clamp((float)windowWidth / windowHeight, NarrowestAspect, WidestAspect);
        var shown = ShownAt(windowWidth, windowHeight);
        FullHeight = Math.Max(1, (int)MathF.Round(shown.height));
        var capped = heightCap > 0 && heightCap < FullHeight;
        var height = capped ? heightCap : FullHeight;
        var width = Math.Max(1, (int)MathF.Round(capped ? height * aspect : shown.width));
        if (width == Width && height == Height)
            return;
        Width = width;
        Height = height;
        if (target.Alive())
            Scale(target, width, height);
    }

    /// <summary>Keeps the picture. Otherwise the screen would be black while the cameras pause for the change.</summary>
    private static void Scale(RenderTarget screen, int width, int height)
    {
        var picture = new RenderTarget(screen.PixelWidth, screen.PixelHeight);
        Graphics.Blit(screen, picture);
        // The target is resized and not replaced, because materials and cameras may refer to it.
        screen.ChangeSize(width, height);
        Graphics.Blit(picture, screen);
        EngineObject.DestroyNow(picture);
    }
}
