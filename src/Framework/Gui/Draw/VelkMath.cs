namespace Gloamcraft.Framework;

/// <summary>Rectangles, pivots, springs and colour codes of the widget layer.</summary>
public static class VelkMath
{
    /// <summary>Fractions of the box from its left and its bottom.</summary>
    public static Vector2 GetPivotOffset(Pivot pivot) => new(
        pivot.IsRight() ? 1f : pivot is Pivot.Top or Pivot.Center or Pivot.Bottom ? 0.5f : 0f,
        pivot.IsTop() ? 1f : pivot is Pivot.Left or Pivot.Center or Pivot.Right ? 0.5f : 0f);

    /// <summary>The value wrapped into 0 … max − 1.</summary>
    public static int RepeatIndex(int value, int max) => max < 1 ? 0 : (value % max + max) % max;

    /// <summary>From pixels from the top left to texture coordinates from the bottom left.</summary>
    public static void ConvertToTexCoords(ref Rect rect, int width, int height)
    {
        if (width == 0 || height == 0)
            return;
        rect = Edges(rect.XMin / width, 1f - rect.YMax / height, rect.XMax / width, 1f - rect.YMin / height);
    }

    public static Rect ConvertToPixels(Rect rect, int width, int height, bool round)
    {
        var (left, top) = (rect.XMin * width, (1f - rect.YMax) * height);
        var (right, bottom) = (rect.XMax * width, (1f - rect.YMin) * height);
        return round
            ? Edges(MathF.Round(left), MathF.Round(top), MathF.Round(right), MathF.Round(bottom))
            : Edges(left, top, right, bottom);
    }

    /// <summary>The offset that brings the content into the area, which is widened where the content is larger.</summary>
    public static Vector2 ConstrainRect(Vector2 minRect, Vector2 maxRect, Vector2 minArea, Vector2 maxArea) => new(
        Constrain(minRect.x, maxRect.x, minArea.x, maxArea.x),
        Constrain(minRect.y, maxRect.y, minArea.y, maxArea.y));

    /// <summary>The distance to move in this frame; the velocity fades.</summary>
    public static float SpringDampen(ref float velocity, float strength, float deltaTime)
    {
        var result = velocity * Fade(strength, deltaTime, out var rest);
        velocity *= rest;
        return result;
    }

    public static Vector3 SpringDampen(ref Vector3 velocity, float strength, float deltaTime)
    {
        var result = velocity * Fade(strength, deltaTime, out var rest);
        velocity *= rest;
        return result;
    }

    /// <summary>0xRRGGBBAA.</summary>
    public static int ColorToInt(Color color) =>
        Channel(color.r) << 24 | Channel(color.g) << 16 | Channel(color.b) << 8 | Channel(color.a);

    /// <summary>Six digits.</summary>
    public static string DecimalToHex(int value) => (value & 0xFFFFFF).ToString("X6");

    /// <summary>15 for everything that is no digit.</summary>
    public static int HexToDecimal(char digit) => digit switch
    {
        >= '0' and <= '9' => digit - '0',
        >= 'A' and <= 'F' => digit - 'A' + 10,
        >= 'a' and <= 'f' => digit - 'a' + 10,
        _ => 15,
    };

    private static Rect Edges(float xMin, float yMin, float xMax, float yMax) => new(xMin, yMin, xMax - xMin, yMax - yMin);

    private static int Channel(float value) => Scalar.RoundToInt(value * 255f);

    private static float Constrain(float minRect, float maxRect, float minArea, float maxArea)
    {
        var surplus = MathF.Max(0f, maxRect - minRect - (maxArea - minArea));
        (minArea, maxArea) = (minArea - surplus, maxArea + surplus);
        return (minRect < minArea ? minArea - minRect : 0f) - (maxRect > maxArea ? maxRect - maxArea : 0f);
    }

    private static float Fade(float strength, float deltaTime, out float rest)
    {
        var kept = 1f - strength * 0.001f;
        rest = MathF.Pow(kept, Scalar.RoundToInt(MathF.Min(deltaTime, 1f) * 1000f));
        return (rest - 1f) / MathF.Log(kept) * 0.06f;
    }
}
