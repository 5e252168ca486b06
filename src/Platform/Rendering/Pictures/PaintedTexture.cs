namespace Gloamcraft.Platform;

/// <summary>
/// A texture whose pixels are painted when it is first drawn, or earlier in the background. Only the device keeps them.
/// </summary>
internal abstract class PaintedTexture(int width, int height, string name) : Texture(width, height, name)
{
    private PaintedPixels? pixels;

    /// <summary>
    /// Pixels that are painted in the background. If they are needed earlier, the code that needs them paints them.
    /// </summary>
    private Lazy<PaintedPixels>? ahead;
    private bool wasAskedFor;

    public sealed override ReadOnlySpan<Color32> Pixels
    {
        get
        {
            Prepare();
            pixels ??= ahead?.Value ?? Paint(PixelWidth, PixelHeight);
            pixels.Decompress();
            ahead = null;
            wasAskedFor = true;
            return pixels.Span;
        }
    }

    /// <summary>Releases all pixels in memory and on the device. They are painted again when they are needed.</summary>
    public void Forget()
    {
        Unload();
        MarkClean();
        ahead = null;
        wasAskedFor = false;
    }

    /// <summary>Returns null when the pixels were already requested.</summary>
    internal sealed override Lazy<PaintedPixels>? PlanDrawing()
    {
        if (wasAskedFor)
            return null;
        Prepare();
        return ahead ??= PaintLater(PixelWidth, PixelHeight);
    }

    /// <summary>Called when the pixels were uploaded, so that they can be released.</summary>
    internal sealed override void MarkClean()
    {
        pixels?.Dispose();
        pixels = null;
    }

    /// <summary>May be called on any thread.</summary>
    protected abstract PaintedPixels Paint(int width, int height);

    private Lazy<PaintedPixels> PaintLater(int width, int height) => new(() => Paint(width, height));

    /// <summary>Changes the size and paints the texture again.</summary>
    protected void PaintAnew(int width, int height)
    {
        PixelWidth = width;
        PixelHeight = height;
        ahead = null;
        MarkClean();
        Version++;
    }
}
