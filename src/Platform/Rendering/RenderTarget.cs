namespace Gloamcraft.Platform;

/// <summary>A texture to which cameras and materials can render.</summary>
public sealed class RenderTarget(int width, int height, int depthBits = 0, string name = "") : Texture(width, height, name)
{
    /// <summary>0 for a target without depth.</summary>
    public int DepthBits { get; } = depthBits;

    /// <summary>Whether only the depth is rendered, which shaders read as a texture. It is used for shadow maps.</summary>
    public bool IsDepthPicture { get; init; }

    /// <summary>Whether colours can be brighter than white. It is used for images to which effects are still applied.</summary>
    public bool IsDeep { get; init; }

    /// <summary>The number of samples per pixel for anti-aliasing. 0 or 1 disables it.</summary>
    public int Samples { get; internal set; }

    /// <summary>Whether the target exists on the device.</summary>
    public bool IsCreated { get; internal set; }

    /// <summary>Empty, because only the device has the pixels. <see cref="ReadPixels()"/> reads them.</summary>
    public override ReadOnlySpan<Color32> Pixels => default;

    /// <summary>Returns the current pixels. The bottom row comes first.</summary>
    public Color32[] ReadPixels()
    {
        var pixels = new Color32[PixelWidth * PixelHeight];
        ReadPixels(pixels);
        return pixels;
    }

    public void ReadPixels(Span<Color32> pixels) => Graphics.Device.ReadPixels(this, pixels);

    /// <summary>Fills the target with a colour and clears its depth.</summary>
    public void Clear(Color color) => Graphics.Device.Clear(this, color, true);

    /// <summary>Releases the device's memory. It is allocated again when the target is used.</summary>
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
