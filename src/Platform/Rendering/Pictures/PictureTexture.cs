namespace Gloamcraft.Platform;

/// <summary>
/// A texture out of a file. Its pixels are made when it is first drawn, and vector art anew when the screen has become
/// larger or smaller.
/// </summary>
internal sealed class PictureTexture : Texture
{
    private readonly PictureFile picture;
    private PaintedPixels? pixels;

    /// <summary>Pixels that a worker has made, or will: whoever asks first does the work.</summary>
    private Lazy<PaintedPixels>? ahead;
    private bool wasAskedFor;

    public PictureTexture(ContentFile file) : this(new PictureFile(file)) { }

    private PictureTexture(PictureFile picture)
        : base((int)MathF.Ceiling(picture.Width), (int)MathF.Ceiling(picture.Height), picture.Name)
    {
        this.picture = picture;
        // Pictures as large as the screen are never drawn small.
        Mipmaps = !IsAsLargeAsTheScreen;
        Version = 0;
    }

    public PictureFile Picture => picture;

    public bool IsAsLargeAsTheScreen => Math.Max(Width, Height) > Screen.DefaultHeight;

    public override Texture Vary(string name, IReadOnlyDictionary<string, string> values) =>
        new PictureTexture(picture.With(name, values));

    public override ReadOnlySpan<Color32> Pixels
    {
        get
        {
            Prepare();
            pixels ??= ahead?.Value ?? Draw(PixelWidth, PixelHeight);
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
    internal override Lazy<PaintedPixels>? PlanDrawing()
    {
        if (wasAskedFor)
            return null;
        Prepare();
        var (width, height) = (PixelWidth, PixelHeight);
        return ahead ??= new Lazy<PaintedPixels>(() => Draw(width, height));
    }

    internal override void Prepare()
    {
        var scale = picture.IsVector ? (float)Screen.FullHeight / Screen.DefaultHeight : 1;
        var width = Math.Max(1, (int)MathF.Round(Width * scale));
        var height = Math.Max(1, (int)MathF.Round(Height * scale));
        if (width == PixelWidth && height == PixelHeight)
            return;
        (PixelWidth, PixelHeight, ahead) = (width, height, null);
        MarkClean();
        Version++;
    }

    /// <summary>The device has them now.</summary>
    internal override void MarkClean()
    {
        pixels?.Dispose();
        pixels = null;
    }

    private PaintedPixels Draw(int width, int height)
    {
        var drawn = new PaintedPixels(width * height);
        picture.Draw(drawn.Span, width, height);
        return drawn;
    }
}
