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
/// A picture that shaders read. Pixels are premultiplied by their alpha, and row 0 is the bottom one, where the
/// texture coordinate v is 0. <see cref="Width"/> and <see cref="Height"/> are the size the picture was drawn for;
/// vector art is rendered finer than that on larger screens.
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

    /// <summary>Whether smaller versions are made for when it is drawn small.</summary>
    public bool Mipmaps { get; set; }

    object? IDrawable.DeviceMemory { get; set; }

    /// <summary>Rises with every change of the pixels.</summary>
    internal int Version { get; private protected set; }

    /// <summary>The rows that changed since the device last looked: first, and one behind the last.</summary>
    internal int DirtyFrom { get; private set; }
    internal int DirtyTo { get; private set; }

    /// <summary>The pixels, bottom row first. Empty when only the device has them. Not to be kept past a drawing.</summary>
    public virtual ReadOnlySpan<Color32> Pixels => pixels;

    /// <summary>Out of the bytes of a PNG, JPEG or SVG file; null for anything else.</summary>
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

    /// <summary>A new texture of the same vector drawing, with these values for its "var(--name, default)".</summary>
    public virtual Texture Vary(string name, IReadOnlyDictionary<string, string> values) =>
        throw new NotSupportedException($"The texture '{Name}' is not made of a drawing.");

    public void SetPixels(ReadOnlySpan<Color32> values) => SetPixels(0, 0, PixelWidth, PixelHeight, values);

    /// <summary>Replaces a rectangle, given bottom row first.</summary>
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

    /// <summary>Gives the texture another size. Its pixels are transparent afterwards.</summary>
    public void Resize(int width, int height)
    {
        Width = PixelWidth = width;
        Height = PixelHeight = height;
        pixels = new Color32[width * height];
        DirtyFrom = 0;
        DirtyTo = height;
        Version++;
    }

    /// <summary>Makes the pixels of pictures beside the main thread, to spare the frame that first shows them.</summary>
    public static Task DrawAhead(IEnumerable<Texture?> textures)
    {
        // No frame will.
        if (Camera.SparesScreen && Graphics.Device is RecordingDevice)
            return Task.CompletedTask;
        var drawings = textures.Select(texture => texture?.PlanDrawing()).ToList();
        return Task.Run(() => drawings.ForEach(drawing => _ = drawing?.Value));
    }

    internal virtual Lazy<PaintedPixels>? PlanDrawing() => null;

    /// <summary>The device has taken the pixels.</summary>
    internal virtual void MarkClean() => DirtyFrom = DirtyTo = 0;

    /// <summary>How many smaller versions are of use.</summary>
    internal virtual int MipmapLevels => 4;

    /// <summary>Gives the device's memory back until the texture is drawn again.</summary>
    public void Unload() => Graphics.Device.Release(this);

    /// <summary>
    /// Called by a device before it draws with the texture: the moment to make pixels that nobody needed so far.
    /// </summary>
    internal virtual void Prepare() { }

    protected internal override void EngineDestroy() => Graphics.Device.Release(this);
}
