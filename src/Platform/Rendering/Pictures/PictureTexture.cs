using System.Buffers;

namespace Gloamcraft.Platform;

/// <summary>
/// A texture out of a file. Its pixels are made when it is first drawn, and vector art anew when the screen has become
/// larger or smaller.
/// </summary>
internal sealed class PictureTexture : Texture
{
    private readonly PictureFile picture;
    /// <summary>Lent: the next picture goes through the same memory.</summary>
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

    public PictureFile Picture => picture;

    public override ReadOnlySpan<Color32> Pixels
    {
        get
        {
            Prepare();
            int count = PixelWidth * PixelHeight;
            if (pixels == null)
            {
                pixels = ArrayPool<Color32>.Shared.Rent(count);
                picture.Draw(pixels.AsSpan(0, count), PixelWidth, PixelHeight);
            }
            return pixels.AsSpan(0, count);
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
        MarkClean();
        Version++;
    }

    /// <summary>The device has them now.</summary>
    internal override void MarkClean()
    {
        if (pixels != null)
            ArrayPool<Color32>.Shared.Return(pixels);
        pixels = null;
    }
}
