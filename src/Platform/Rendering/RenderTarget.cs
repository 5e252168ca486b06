namespace Gloamcraft.Platform;

/// <summary>A texture that is drawn into.</summary>
public sealed class RenderTarget(int width, int height, int depthBits = 0, string name = "") : Texture(width, height, name)
{
    /// <summary>0 for a target without depth.</summary>
    public int DepthBits { get; } = depthBits;

    /// <summary>Only depth is drawn, and shaders read it as a picture: for shadow maps.</summary>
    public bool IsDepthPicture { get; init; }

    /// <summary>Colours may be brighter than white: for pictures that effects still work on.</summary>
    public bool IsDeep { get; init; }

    /// <summary>Edges are drawn with this many samples a pixel; 0 or 1 for plain pixels.</summary>
    public int Samples { get; internal set; }

    /// <summary>Whether the device holds its content.</summary>
    public bool IsCreated { get; internal set; }

    /// <summary>The device alone has the pixels: see <see cref="ReadPixels()"/>.</summary>
    public override ReadOnlySpan<Color32> Pixels => default;

    /// <summary>The pixels as they are now, bottom row first.</summary>
    public Color32[] ReadPixels()
    {
        var pixels = new Color32[PixelWidth * PixelHeight];
        ReadPixels(pixels);
        return pixels;
    }

    public void ReadPixels(Span<Color32> pixels) => Graphics.Device.ReadPixels(this, pixels);

    /// <summary>Fills it with one colour and resets its depth.</summary>
    public void Clear(Color color) => Graphics.Device.Clear(this, color, true);

    /// <summary>Gives the device's memory back. The next drawing creates it anew.</summary>
    public void Release()
    {
        Graphics.Device.Release(this);
        IsCreated = false;
    }

    /// <summary>Writes a PNG file.</summary>
    public void Save(string path) => PictureFile.Save(path, ReadPixels(), PixelWidth, PixelHeight);

    /// <summary>The content is lost.</summary>
    public void Resize(int newWidth, int newHeight, int samples)
    {
        Samples = samples;
        ChangeSize(newWidth, newHeight);
    }

    internal void ChangeSize(int newWidth, int newHeight)
    {
        Release();
        Width = PixelWidth = newWidth;
        Height = PixelHeight = newHeight;
    }
}
