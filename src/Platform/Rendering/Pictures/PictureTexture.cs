namespace Gloamcraft.Platform;

/// <summary>
/// A texture out of a file. Its pixels are made when it is first drawn, and vector art anew when the screen has become
/// larger or smaller.
/// </summary>
internal sealed class PictureTexture : Texture
{
    private readonly PictureFile picture;
    private Color32[]? pixels;

    public PictureTexture(ContentFile file) : this(new PictureFile(file)) { }

    private PictureTexture(PictureFile picture)
        : base((int)MathF.Ceiling(picture.Width), (int)MathF.Ceiling(picture.Height), picture.Name)
    {
        this.picture = picture;
        // Pictures as large as the screen are never drawn small.
        Mipmaps = Math.Max(Width, Height) <= Screen.DefaultHeight;
        Version = 0;
    }

    public override ReadOnlySpan<Color32> Pixels
    {
        get
        {
            Prepare();
            return pixels ??= picture.Draw(PixelWidth, PixelHeight);
        }
    }

    internal override void Prepare()
    {
        float scale = picture.IsVector ? (float)Screen.FullHeight / Screen.DefaultHeight : 1;
        int width = Math.Max(1, (int)MathF.Round(Width * scale));
        int height = Math.Max(1, (int)MathF.Round(Height * scale));
        if (width == PixelWidth && height == PixelHeight)
            return;
        (PixelWidth, PixelHeight) = (width, height);
        pixels = null;
        Version++;
    }

    /// <summary>The device has them now.</summary>
    internal override void MarkClean() => pixels = null;
}
