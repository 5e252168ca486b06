/*
 * Encodes pixels with the bottom row first as a PNG file, reversing the rows straight into the
 * bitmap's memory.
 */
using System.IO;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Gloamcraft.Platform;

/// <summary>Pixels to and from picture files. Files begin with the top row, textures with the bottom one.</summary>
internal static class PictureFile
{
    public static void Save(string path, ReadOnlySpan<Color32> pixels, int width, int height)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        FlipRows(pixels, MemoryMarshal.Cast<byte, Color32>(bitmap.GetPixelSpan()), width, height);
        using SKData data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        using FileStream file = File.Create(path);
        data.SaveTo(file);
    }

    /// <summary>
    /// With a height of 3, rows 0, 1 and 2 land in rows 2, 1 and 0. Source and target must not
    /// overlap, or rows would be overwritten before they are read.
    /// </summary>
    public static void FlipRows(ReadOnlySpan<Color32> source, Span<Color32> target, int width, int height)
    {
        for (int row = 0; row < height; row++)
            source.Slice(row * width, width).CopyTo(target[((height - 1 - row) * width)..]);
    }
}
