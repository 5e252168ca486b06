namespace Gloamcraft.Platform;

/// <summary>
/// The logical screen: a render target of fixed shape that the window shows as large as fits. All sizes and positions
/// of the program refer to it.
/// </summary>
public static class Screen
{
    public const int DefaultWidth = 1422;
    public const int DefaultHeight = 800;

    private const int SmallestWindowWidth = 320;
    private const int SmallestWindowHeight = 200;
    private const float NarrowestAspect = 4f / 3;
    private const float WidestAspect = 2.2f;

    /// <summary>How long the window must keep its size before the screen follows.</summary>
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

    /// <summary>The height that the window allows now, whatever the cap.</summary>
    public static int FullHeight { get; private set; } = DefaultHeight;

    /// <summary>Pixels of this screen per inch; 0 when unknown.</summary>
    public static float Dpi => Window.Dpi * Height / FullHeight;

    /// <summary>The part without notches and rounded corners: all of it.</summary>
    public static Rect SafeArea => new(0, 0, Width, Height);

    /// <summary>What the cameras draw into.</summary>
    public static RenderTarget Target =>
        target.Alive() ? target : target = new RenderTarget(Width, Height, DepthBits, "Screen") { Samples = Quality.SampleCount };

    /// <summary>Caps the height in pixels; 0 takes the cap away.</summary>
    public static void SetHeight(int height)
    {
        heightCap = Math.Max(height, 0);
        Fit();
    }

    /// <summary>The target's edges are drawn with another number of samples.</summary>
    internal static void FollowSampleCount()
    {
        if (target.Alive())
            target.Resize(Width, Height, Quality.SampleCount);
    }

    /// <summary>
    /// Where a point of the window (from its top left, in the units of pointer positions) lies on this screen, from the top
    /// left in pixels. False for the black bars.
    /// </summary>
    public static bool FromWindow(float x, float y, out Vector2 point)
    {
        var shown = ShownAt(Window.Width, Window.Height);
        point = new Vector2((x - shown.x) / shown.width * Width, (y - shown.y) / shown.height * Height);
        return point.x >= 0 && point.y >= 0 && point.x < Width && point.y < Height;
    }

    /// <summary>The part of a window of that size that shows this screen.</summary>
    internal static Rect ShownAt(int width, int height)
    {
        var shownWidth = MathF.Min(width, height * aspect);
        var shownHeight = shownWidth / aspect;
        return new Rect((width - shownWidth) / 2, (height - shownHeight) / 2, shownWidth, shownHeight);
    }

    /// <summary>Fixes the shape for the run, and the size by the window's.</summary>
    internal static void Start(int width, int height, int pixelWidth, int pixelHeight)
    {
        aspect = Scalar.Clamp((float)width / height, NarrowestAspect, WidestAspect);
        heightCap = 0;
        (seenWidth, seenHeight) = (windowWidth, windowHeight) = (pixelWidth, pixelHeight);
        Fit();
    }

    internal static void Follow(int width, int height, double now)
    {
        if (width < SmallestWindowWidth || height < SmallestWindowHeight)
            return;
        if (width != seenWidth || height != seenHeight)
        {
            (seenWidth, seenHeight) = (width, height);
            seenSince = now;
        }
        var changed = width != windowWidth || height != windowHeight;
        if (!changed || now - seenSince < SettleSeconds)
            return;
        (windowWidth, windowHeight) = (width, height);
        Fit();
    }

    internal static void Stop()
    {
        EngineObject.DestroyNow(target);
        target = null;
    }

    private static void Fit()
    {
        var shown = ShownAt(windowWidth, windowHeight);
        FullHeight = Math.Max(1, (int)MathF.Round(shown.height));
        var capped = heightCap > 0 && heightCap < FullHeight;
        var height = capped ? heightCap : FullHeight;
        var width = Math.Max(1, (int)MathF.Round(capped ? height * aspect : shown.width));
        if (width == Width && height == Height)
            return;
        (Width, Height) = (width, height);
        // The target keeps being the same object: materials and cameras may hold it.
        if (target.Alive())
            target.ChangeSize(width, height);
    }
}
