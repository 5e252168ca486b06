using System.Linq;
using System.Threading.Tasks;

namespace Gloamcraft.Platform;

public enum TextureWrap
{
    Clamp,
    Repeat,
}

public enum TextureFilter
{
    Linear,
    Nearest,
}

/// <summary>
/// A picture for use in shaders. Pixels are premultiplied by their alpha. Row 0 is at the bottom, where the texture coordinate v
/// is 0. <see cref="Width"/> and <see cref="Height"/> are the nominal size. On larger screens, vector graphics have a higher
/// resolution.
/// </summary>
public class Texture : EngineObject, IDrawable
{
    private Color32[]? pixels;

    public Texture(int width, int height, string name = "")
    {
        Width = PixelWidth = width;
        Height = PixelHeight = height;
        Name = name;
    }

    public int Width { get; protected set; }
    public int Height { get; protected set; }
    public int PixelWidth { get; private protected set; }
    public int PixelHeight { get; private protected set; }

    public TextureWrap Wrap { get; set; }
    public TextureFilter Filter { get; set; }

    /// <summary>Whether smaller versions are created, which are used when the texture is drawn small.</summary>
    public bool Mipmaps { get; set; }

    object? IDrawable.DeviceMemory { get; set; }

    /// <summary>Increases with every change of the pixels.</summary>
    internal int Version { get; private protected set; }

    /// <summary>
    /// The range of rows that have changed since the last upload. This is the first one, and <see cref="DirtyTo"/> is the one
    /// after the last.
    /// </summary>
    internal int DirtyFrom { get; private set; }
    internal int DirtyTo { get; private set; }

    /// <summary>
    /// The pixels with the bottom row first. They are empty when only the device has them, and only valid until the texture is
    /// drawn.
    /// </summary>
    public virtual ReadOnlySpan<Color32> Pixels => pixels;

    /// <summary>Reads a PNG, JPEG or SVG file. Returns null for other formats.</summary>
    public static Texture? Decode(byte[] bytes, string name)
    {
        try
        {
            return new PictureTexture(new ContentFile(name, bytes is [(byte)'<', ..] ? ".svg" : ".png", name, () => bytes));
        }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            EngineLog.Warning($"'{name}' is no picture: {error.Message}");
            return null;
        }
    }

    /// <summary>Creates a texture from the same drawing with other values for "var(--name, default)".</summary>
    public virtual Texture Vary(string name, IReadOnlyDictionary<string, string> values) =>
        throw new NotSupportedException($"The texture '{Name}' is not made of a drawing.");

    public void SetPixels(ReadOnlySpan<Color32> values) => SetPixels(0, 0, PixelWidth, PixelHeight, values);

    /// <summary>Replaces the pixels of a rectangle. The bottom row comes first.</summary>
    public void SetPixels(int x, int y, int width, int height, ReadOnlySpan<Color32> values)
    {
        if (x < 0 || y < 0 || width < 0 || height < 0 || x + width > PixelWidth || y + height > PixelHeight)
        {
            throw new ArgumentOutOfRangeException(
                nameof(x), $"{width} x {height} pixels at {x}, {y} leave the texture '{Name}'.");
        }

        pixels ??= new Color32[PixelWidth * PixelHeight];
        for (var row = 0; row < height; row++)
            values.Slice(row * width, width).CopyTo(pixels.AsSpan((y + row) * PixelWidth + x, width));
        var clean = DirtyFrom >= DirtyTo;
        DirtyFrom = clean ? y : Math.Min(DirtyFrom, y);
        DirtyTo = clean ? y + height : Math.Max(DirtyTo, y + height);
        Version++;
    }

    /// <summary>Changes the size. All pixels become transparent.</summary>
    public void Resize(int width, int height)
    {
        Width = PixelWidth = width;
        Height = PixelHeight = height;
        pixels = new Color32[width * height];
        DirtyFrom = 0;
        DirtyTo = height;
        Version++;
    }

    /// <summary>Paints textures in the background, so that the first frame that shows them isn't delayed.</summary>
    /// <param name="isShownSoon">Otherwise the pixels are compressed until they are needed.</param>
    public static Task DrawAhead(IEnumerable<Texture?> textures, bool isShownSoon = false)
    {
        // Without a device, no frame will show them.
        if (Camera.SkipsScreen && Graphics.Device is RecordingDevice)
            return Task.CompletedTask;
        var drawings = textures.Select(texture => texture?.PlanDrawing()).ToList();
        return Task.Run(() => drawings.ForEach(drawing =>
        {
            var pixels = drawing?.Value;
            if (!isShownSoon)
                pixels?.Compress();
        }));
    }

    internal virtual Lazy<PaintedPixels>? PlanDrawing() => null;

    /// <summary>Called when the device has uploaded the pixels.</summary>
    internal virtual void MarkClean() => DirtyFrom = DirtyTo = 0;

    /// <summary>The number of mipmap levels.</summary>
    internal virtual int MipmapLevels => 4;

    /// <summary>Releases the device's memory until the texture is drawn again.</summary>
    public void Unload() => Graphics.Device.Release(this);

    /// <summary>
    /// Called by the device before it draws with the texture, so that pixels can be created when they are first needed.
    /// </summary>
    internal virtual void Prepare() { }

    protected internal override void EngineDestroy() => Graphics.Device.Release(this);
}
