using System.Threading.Tasks;
using SkiaSharp;

namespace Gloamcraft.Platform;

/// <summary>
/// The painting of a ground with shadows and darker areas around the objects on it. Its alpha isn't opacity. It contains how much
/// sunlight reaches each position.
/// </summary>
internal sealed class ShadedPainting(PictureFile picture, float scale, Rect area, List<Mesh> casters, Vector3 sun)
    : PaintedTexture((int)(picture.Width * scale), (int)(picture.Height * scale), picture.Name)
{
    /// <summary>In world units.</summary>
    private const float ShadowSoftness = 0.03f, FootSoftness = 0.16f, FootHeight = 0.6f;

    /// <summary>Objects below this depth are under the ground and cast no shadow on it.</summary>
    private const float MaxCasterDepth = 0.01f;

    protected override PaintedPixels Paint(int width, int height)
    {
        var shadows = Task.Run(() => Silhouette(sun, float.MaxValue, ShadowSoftness));
        var feet = Task.Run(() => Silhouette(Vector3.Down, FootHeight, FootSoftness));
        var result = new PaintedPixels(width * height);
        var painted = result.Span;
        picture.Draw(painted, width, height);
        var shadow = shadows.Result;
        var foot = feet.Result;
        for (var i = 0; i < painted.Length; i++)
        {
            // The blue channel is reduced the least, so shadows are slightly violet.
            var color = painted[i];
            var dark = foot[i];
            var sunlit = (byte)~shadow[i];
            painted[i] = new Color32(Dim(color.r, dark * 150), Dim(color.g, dark * 165), Dim(color.b, dark * 120), sunlit);
        }

        return result;

        static byte Dim(byte value, int by) => (byte)(value - (value * by >> 16));
    }

    /// <summary>
    /// Returns how much of each pixel is covered by the objects, as seen in the direction of the light. Only objects that begin
    /// below the given height are included.
    /// </summary>
    private byte[] Silhouette(Vector3 light, float height, float softness)
    {
        var form = new SKImageInfo(Width, Height, SKColorType.Alpha8);
        using var bitmap = new SKBitmap(form);
        using var canvas = new SKCanvas(bitmap);
        var sigma = softness * Width / area.width;
        using var blur = SKImageFilter.CreateBlur(sigma, sigma);
        using var soft = new SKPaint { ImageFilter = blur };
        using var ink = new SKPaint { Color = SKColors.Black };
        canvas.Clear();
        canvas.SaveLayer(soft);
        foreach (var caster in casters)
            canvas.DrawVertices(SKVertexMode.Triangles, Flatten(caster, light, height), null, ink);
        canvas.Restore();
        return bitmap.Bytes;
    }

    private SKPoint[] Flatten(Mesh caster, Vector3 light, float height)
    {
        var points = new List<SKPoint>();
        var places = caster.Positions;
        var corners = caster.Triangles;
        for (var i = 0; i < corners.Length; i += 3)
        {
            var a = places[corners[i]];
            var b = places[corners[i + 1]];
            var c = places[corners[i + 2]];
            if (MathF.Min(a.y, MathF.Min(b.y, c.y)) < height && MathF.Max(a.y, MathF.Max(b.y, c.y)) > -MaxCasterDepth)
                points.AddRange([PixelUnder(a, light), PixelUnder(b, light), PixelUnder(c, light)]);
        }

        return [.. points];
    }

    private SKPoint PixelUnder(Vector3 place, Vector3 light)
    {
        var onGround = place - light * (MathF.Max(place.y, 0) / light.y);
        return new SKPoint((onGround.x - area.x) / area.width * Width, (onGround.z - area.y) / area.height * Height);
    }
}
