/*
 * Packs picture files into one texture and paints them there. The constructor fixes the layout and
 * the size of the sheet from the files' nominal sizes alone, without drawing. Painting happens
 * later, possibly on another thread, and relies on that layout: entry i of the places belongs to
 * file i. It works with the top row first and reverses the rows only at the end.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Gloamcraft.Platform;

/// <summary>
/// A texture with many pictures. The edge pixels of each are repeated around it, so that the edges don't fade when it is
/// stretched.
/// </summary>
internal sealed class SheetTexture : PaintedTexture
{
    private const int Extrusion = 2;
    private const int Gap = 2;
    private const int Space = Extrusion * 2 + Gap;

    private readonly IReadOnlyList<PictureFile> files;

    public SheetTexture(string name, IReadOnlyList<PictureFile> files, float scale) : base(0, 0, name)
    {
        this.files = files;
        Scale = scale;
        Places = new (int, int, int, int)[files.Count];
        // Needs the files, the scale and the array from above, and replaces the size of 0 given to
        // the base class.
        Pack();
        Mipmaps = true;
        Version = 1;
    }

    public float Scale { get; }

    /// <summary>The rectangle of each file in pixels from the top left corner.</summary>
    public (int X, int Y, int Width, int Height)[] Places { get; }

    internal override int MipmapLevels => 1;

    /// <summary>
    /// Packs the pictures in rows, beginning with the highest. This simple method wastes little space for pictures of similar
    /// size.
    /// </summary>
    private void Pack()
    {
        var order = new int[files.Count];
        long area = 0;
        var widest = 0;
        for (var i = 0; i < files.Count; i++)
        {
            order[i] = i;
            // The small deduction keeps rounding errors from adding a pixel: 36.001 becomes 36,
            // but 36.5 becomes 37.
            var width = Math.Max(1, (int)MathF.Ceiling(files[i].Width * Scale - 0.01f));
            var height = Math.Max(1, (int)MathF.Ceiling(files[i].Height * Scale - 0.01f));
            Places[i] = (0, 0, width, height);
            area += (long)(width + Space) * (height + Space);
            widest = Math.Max(widest, width + Space);
        }
        // Equal heights are ordered by index, because Array.Sort is not stable and the layout
        // would otherwise be unpredictable.
        Array.Sort(order, (a, b) => Places[b].Height != Places[a].Height ? Places[b].Height - Places[a].Height : a - b);

        // Aims at a square with a tenth more area for gaps, but the widest picture must fit into a
        // row.
        var sheetWidth = Math.Max(widest, (int)MathF.Ceiling(MathF.Sqrt(area * 1.1f)));
        int x = 0, y = 0, rowHeight = 0;
        foreach (var i in order)
        {
            (_, _, var width, var height) = Places[i];
            if (x + width + Space > sheetWidth)
            {
                x = 0;
                y += rowHeight;
                rowHeight = 0;
            }
            // A picture 10 wide takes 16 pixels of the row: 2 repeated on each side and a gap of
            // 2.
            Places[i] = (x + Extrusion, y + Extrusion, width, height);
            x += width + Space;
            rowHeight = Math.Max(rowHeight, height + Space);
        }
        Width = PixelWidth = sheetWidth;
        Height = PixelHeight = y + rowHeight;
    }

    protected override PaintedPixels Paint(int width, int height)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(bitmap);
        for (var i = 0; i < files.Count; i++)
        {
            (var x, var y, var across, var up) = Places[i];
            var place = new SKRect(x, y, x + across, y + up);
            canvas.Save();
            // Keeps shapes that reach beyond the picture's bounds out of its neighbours.
            canvas.ClipRect(place);
            files[i].Draw(canvas, place);
            canvas.Restore();
        }
        canvas.Flush();
        var drawn = MemoryMarshal.Cast<byte, Color32>(bitmap.GetPixelSpan());
        foreach (var (x, y, across, up) in Places)
            Extrude(drawn, x, y, across, up);
        var result = new PaintedPixels(width * height);
        PictureFile.FlipRows(drawn, result.Span, width, height);
        return result;
    }

    private void Extrude(Span<Color32> sheet, int x, int y, int width, int height)
    {
        for (var row = y; row < y + height; row++)
        {
            var start = row * PixelWidth + x;
            sheet.Slice(start - Extrusion, Extrusion).Fill(sheet[start]);
            sheet.Slice(start + width, Extrusion).Fill(sheet[start + width - 1]);
        }
        // These rows include the sides filled above, so copying them up and down fills the corners
        // too.
        var length = width + Extrusion * 2;
        var top = sheet.Slice(y * PixelWidth + x - Extrusion, length);
        var bottom = sheet.Slice((y + height - 1) * PixelWidth + x - Extrusion, length);
        for (var i = 1; i <= Extrusion; i++)
        {
            top.CopyTo(sheet.Slice((y - i) * PixelWidth + x - Extrusion, length));
            bottom.CopyTo(sheet.Slice((y + height - 1 + i) * PixelWidth + x - Extrusion, length));
        }
    }
}
