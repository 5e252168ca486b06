namespace Gloamcraft.Framework;

/// <summary>Calculations with rectangles, pivots, springs and colour codes for widgets.</summary>
public static class VelkMath
{
    /// <summary>Returns fractions of the rectangle, measured from its bottom left corner.</summary>
    public static Vector2 GetPivotOffset(Pivot pivot) => new(
        pivot.IsRight() ? 1f : pivot is Pivot.Top or Pivot.Center or Pivot.Bottom ? 0.5f : 0f,
        pivot.IsTop() ? 1f : pivot is Pivot.Left or Pivot.Center or Pivot.Right ? 0.5f : 0f);

    /// <summary>Wraps the value into the range from 0 to max - 1.</summary>
    public static int RepeatIndex(int value, int max) => max < 1 ? 0 : (value % max + max) % max;

    /// <summary>Converts pixels from the top left corner to texture coordinates from the bottom left corner.</summary>
    public static void ConvertToTexCoords(ref Rect rect, int width, int height)
    {
        if (width == 0 || height == 0)
            return;
        rect = Edges(rect.XMin / width, 1f - rect.YMax / height, rect.XMax / width, 1f - rect.YMin / height);
    }

    public static Rect ConvertToPixels(Rect rect, int width, int height, bool round)
    {
        var left = rect.XMin * width;
        var top = (1f - rect.YMax) * height;
        var right = rect.XMax * width;
        var bottom = (1f - rect.YMin) * height;
        return round
            ? Edges(MathF.Round(left), MathF.Round(top), MathF.Round(right), MathF.Round(bottom))
            : Edges(left, top, right, bottom);
    }

    /// <summary>
    /// Returns the offset that moves the content into the area. If the content is larger, it must cover the area.
    /// </summary>
    public static Vector2 ConstrainRect(Vector2 minRect, Vector2 maxRect, Vector2 minArea, Vector2 maxArea) => new(
        Constrain(minRect.x, maxRect.x, minArea.x, maxArea.x),
        Constrain(minRect.y, maxRect.y, minArea.y, maxArea.y));

    /// <summary>Returns the distance to move in this frame, and reduces the velocity.</summary>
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

    /// <summary>Returns 0xRRGGBBAA.</summary>
    public static int ColorToInt(Color color) =>
        Channel(color.r) << 24 | Channel(color.g) << 16 | Channel(color.b) << 8 | Channel(color.a);

    /// <summary>Returns six digits.</summary>
    public static string DecimalToHex(int value) => (value & 0xFFFFFF).ToString("X6");

    /// <summary>Returns 15 for a character that isn't a digit.</summary>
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
        minArea -= surplus;
        maxArea += surplus;
        return (minRect < minArea ? minArea - minRect : 0f) - (maxRect > maxArea ? maxRect - maxArea : 0f);
    }

    private static float Fade(float strength, float deltaTime, out float rest)
    {
        var kept = 1f - strength * 0.001f;
        rest = MathF.Pow(kept, Scalar.RoundToInt(MathF.Min(deltaTime, 1f) * 1000f));
        return (rest - 1f) / MathF.Log(kept) * 0.06f;
    }
}
