namespace Gloamcraft.Platform;

/// <summary>A texture from a file. Vector graphics are painted again when the size of the screen has changed.</summary>
internal sealed class PictureTexture : PaintedTexture
{
    private readonly PictureFile picture;

    public PictureTexture(ContentFile file) : this(new PictureFile(file)) { }

    private PictureTexture(PictureFile picture)
        : base((int)MathF.Ceiling(picture.Width), (int)MathF.Ceiling(picture.Height), picture.Name)
    {
        this.picture = picture;
        // Pictures with the size of the screen are never reduced, so they need no mipmaps.
        Mipmaps = !IsAsLargeAsTheScreen;
        Version = 0;
    }

    public PictureFile Picture => picture;

    public bool IsAsLargeAsTheScreen => Math.Max(Width, Height) > Screen.DefaultHeight;

    public override Texture Vary(string name, IReadOnlyDictionary<string, string> values) =>
        new PictureTexture(picture.With(name, values));

    internal override void Prepare()
    {
        var scale = picture.IsVector ? (float)Screen.FullHeight / Screen.DefaultHeight : 1;
        var width = Math.Max(1, (int)MathF.Round(Width * scale));
        var height = Math.Max(1, (int)MathF.Round(Height * scale));
        if (width != PixelWidth || height != PixelHeight)
            PaintAnew(width, height);
    }

    protected override PaintedPixels Paint(int width, int height)
    {
        var drawn = new PaintedPixels(width * height);
        picture.Draw(drawn.Span, width, height);
        return drawn;
    }
}
