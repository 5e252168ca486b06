namespace Gloamcraft.Platform;

/// <summary>Its pixels are painted when it is first drawn, or ahead of that by a worker, and kept by the device alone.</summary>
internal abstract class PaintedTexture(int width, int height, string name) : Texture(width, height, name)
{
    private PaintedPixels? pixels;

    /// <summary>Pixels that a worker has made, or will: whoever asks first does the work.</summary>
    private Lazy<PaintedPixels>? ahead;
    private bool wasAskedFor;

    public sealed override ReadOnlySpan<Color32> Pixels
    {
        get
        {
            Prepare();
            pixels ??= ahead?.Value ?? Paint(PixelWidth, PixelHeight);
            (ahead, wasAskedFor) = (null, true);
            return pixels.Span;
        }
    }

    /// <summary>Gives back all its pixels, here and on the device. They are made again when they are needed.</summary>
    public void Forget()
    {
        Unload();
        MarkClean();
        (ahead, wasAskedFor) = (null, false);
    }

    /// <summary>None when the pixels have been made before.</summary>
    internal sealed override Lazy<PaintedPixels>? PlanDrawing()
    {
        if (wasAskedFor)
            return null;
        Prepare();
        var (width, height) = (PixelWidth, PixelHeight);
        return ahead ??= new Lazy<PaintedPixels>(() => Paint(width, height));
    }

    /// <summary>The device has them now.</summary>
    internal sealed override void MarkClean()
    {
        pixels?.Dispose();
        pixels = null;
    }

    /// <summary>On any thread.</summary>
    protected abstract PaintedPixels Paint(int width, int height);

    /// <summary>From now on it is painted at this size.</summary>
    protected void PaintAnew(int width, int height)
    {
        (PixelWidth, PixelHeight, ahead) = (width, height, null);
        MarkClean();
        Version++;
    }
}
