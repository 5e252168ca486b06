using System.Globalization;
using System.IO;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Gloamcraft.Platform;

/// <summary>
/// A picture file with vector graphics or pixels. Its size is available without drawing it. Files begin with the top row, but
/// textures with the bottom one.
/// <para>
/// A drawing can be used for several pictures. The text "var(--tone, #6f9a43)" in it is replaced by the picture's value for
/// "tone", or by the text after the comma if there is none. The root element can have the attributes "data-border" and
/// "data-expand" with borders and margins in the order left, top, right, bottom.
/// </para>
/// </summary>
internal sealed partial class PictureFile
{
    private readonly ContentFile file;
    private readonly IReadOnlyDictionary<string, string> values;

    public PictureFile(ContentFile file, string? name = null, IReadOnlyDictionary<string, string>? values = null)
    {
        this.file = file;
        this.values = values ?? new Dictionary<string, string>();
        Name = name ?? file.Name;
        IsVector = file.Extension == ".svg";
        (Width, Height) = IsVector ? ReadVectorHead() : ReadPixelSize();
    }

    public string Name { get; }

    /// <summary>The borders that aren't stretched, in the order left, top, right, bottom.</summary>
    public Vector4 Border { get; set; }

    /// <summary>The margins that are drawn outside of the picture's nominal size.</summary>
    public Vector4 Expand { get; set; }

    public bool IsVector { get; }

    /// <summary>The nominal size.</summary>
    public float Width { get; }
    public float Height { get; }

    public PictureFile With(string name, IReadOnlyDictionary<string, string> otherValues) => new(file, name, otherValues);

    public static void Save(string path, ReadOnlySpan<Color32> pixels, int width, int height)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        FlipRows(pixels, MemoryMarshal.Cast<byte, Color32>(bitmap.GetPixelSpan()), width, height);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(path);
        data.SaveTo(stream);
    }

    public static void FlipRows(ReadOnlySpan<Color32> source, Span<Color32> target, int width, int height)
    {
        for (var row = 0; row < height; row++)
            source.Slice(row * width, width).CopyTo(target[((height - 1 - row) * width)..]);
    }

    /// <summary>
    /// Draws a picture and a character in the background while the window is being opened, because the first ones take a long
    /// time.
    /// </summary>
    public static void WarmUp() => Task.Run(static () =>
    {
        // Each picture is painted only once, so caching its shadows and gradients has no use.
        SKGraphics.SetResourceCacheTotalByteLimit(2 << 20);
        var file = new ContentFile("Warm", ".svg", "Warm.svg", static () => """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 4"><defs><linearGradient id="a" x1="0" y1="0" x2="0" y2="1">
            <stop offset="0" stop-color="#fff"/><stop offset="1" stop-color="#000" stop-opacity="0.5"/></linearGradient>
            <radialGradient id="b"><stop offset="0" stop-color="#fff"/></radialGradient></defs>
            <rect width="4" height="4" fill="url(#a)"/><g fill="#123456" transform="translate(1 1)">
            <circle cx="1" cy="1" r="1" fill="url(#b)" opacity="0.5"/><path d="M0 0 C1 0 1 1 0 1 S1 2 2 2 V3 H0 Z"/>
            <path d="M0 0 L1 1 a1 1 0 0 1 1 0 Z"/></g></svg>
            """u8.ToArray());
        new PictureFile(file).Draw(new Color32[16], 4, 4);
        GlyphDrawing.Make(new FontFaces([Font.DefaultFamily]), ['a'], 8, FontStyle.Normal)?.Dispose();
    });

    /// <summary>Draws the picture into a rectangle of a canvas.</summary>
    public void Draw(SKCanvas canvas, SKRect target)
    {
        canvas.Save();
        canvas.Translate(target.Left, target.Top);
        canvas.Scale(target.Width / Width, target.Height / Height);
        if (IsVector)
        {
            using var svg = new SKSvg();
            using var picture = svg.FromSvg(ReadText());
            if (picture != null)
                canvas.DrawPicture(picture);
        }
        else
        {
            using var image = SKImage.FromEncodedData(file.ReadBytes());
            canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        canvas.Restore();
    }

    /// <summary>Returns the pixels in the given size. The bottom row comes first.</summary>
    public unsafe void Draw(Span<Color32> pixels, int width, int height)
    {
        fixed (Color32* start = pixels)
        {
            var form = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var surface = SKSurface.Create(form, (nint)start, form.RowBytes);
            surface.Canvas.Clear(SKColors.Transparent);
            // Draws upside down, so that the rows needn't be reversed afterwards.
            surface.Canvas.Scale(1, -1, 0, height / 2f);
            Draw(surface.Canvas, new SKRect(0, 0, width, height));
            surface.Flush();
        }
    }

    private (float, float) ReadPixelSize()
    {
        using var codec = SKCodec.Create(new MemoryStream(file.ReadBytes()))
            ?? throw new FormatException($"{file.DisplayName}: this is no picture");
        return (codec.Info.Width, codec.Info.Height);
    }

    public string ReadText() =>
        Variable.Replace(file.ReadText(), match => values.GetValueOrDefault(match.Groups[1].Value, match.Groups[2].Value));

    private (float, float) ReadVectorHead()
    {
        using var reader =
            XmlReader.Create(new StringReader(ReadText()), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
        reader.MoveToContent();
        Border = Vector4.TryParse(reader.GetAttribute("data-border"), null, out var border) ? border : default;
        Expand = Vector4.TryParse(reader.GetAttribute("data-expand"), null, out var expand) ? expand : default;
        var box = (reader.GetAttribute("viewBox") ?? "").Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var width = Length(reader.GetAttribute("width")) ?? (box.Length == 4 ? Length(box[2]) : null) ?? 0;
        var height = Length(reader.GetAttribute("height")) ?? (box.Length == 4 ? Length(box[3]) : null) ?? 0;
        return width > 0 && height > 0
            ? (width, height)
            : throw new FormatException($"{file.DisplayName}: the picture has no size");
    }

    [GeneratedRegex(@"var\(--(\w+),\s*([^)]*)\)")]
    private static partial Regex Variable { get; }

    private static float? Length(string? text) =>
        float.TryParse(text?.Replace("px", ""), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : null;
}
