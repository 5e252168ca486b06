/*
 * Stores an axis-aligned rectangle as a corner and a size, from which the edges and the centre are
 * computed on each read. The setters of the edges and the centre write back into these four
 * fields, so a width or height can become negative, and Contains is then false for every point.
 * The text form goes through ValueText in both directions.
 */
using System.Runtime.InteropServices;

namespace Gloamcraft.Base;

/// <summary>A rectangle with its lowest corner and its size. Setting one edge keeps the opposite edge in place.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Rect(float x, float y, float width, float height) : IEquatable<Rect>, IParsable<Rect>
{
    public float x = x;
    public float y = y;
    public float width = width;
    public float height = height;

    public Rect(Vector2 position, Vector2 size) : this(position.x, position.y, size.x, size.y)
    {
    }

    public float XMin
    {
        readonly get => x;
        set
        {
            // The width must be set first, because XMax is computed from the old x. With x 2 and
            // width 5, setting XMin to 4 gives width 3, and XMax stays 7.
            width = XMax - value;
            x = value;
        }
    }

    public float YMin
    {
        readonly get => y;
        set
        {
            // YMax still needs the old y here, so y is changed last.
            height = YMax - value;
            y = value;
        }
    }

    public float XMax
    {
        readonly get => x + width;
        // Only the size changes, so a value below x gives a negative width.
        set => width = value - x;
    }

    public float YMax
    {
        readonly get => y + height;
        set => height = value - y;
    }

    /// <summary>Setting it moves the rectangle.</summary>
    public Vector2 Center
    {
        readonly get => new(x + width * 0.5f, y + height * 0.5f);
        set
        {
            x = value.x - width * 0.5f;
            y = value.y - height * 0.5f;
        }
    }

    /// <summary>The lower edges are part of the rectangle, but the upper ones are not.</summary>
    public readonly bool Contains(Vector2 point) => point.x >= x && point.x < XMax && point.y >= y && point.y < YMax;

    /// <summary>Touching edges don't count.</summary>
    public readonly bool Overlaps(Rect other) => other.XMax > x && other.x < XMax && other.YMax > y && other.y < YMax;

    public static bool operator ==(Rect a, Rect b) => a.x == b.x && a.y == b.y && a.width == b.width && a.height == b.height;
    public static bool operator !=(Rect a, Rect b) => !(a == b);

    /// <summary>
    /// Unlike the == operator, this treats NaN as equal to NaN, which keeps it consistent with
    /// GetHashCode.
    /// </summary>
    public readonly bool Equals(Rect other) =>
        x.Equals(other.x) && y.Equals(other.y) && width.Equals(other.width) && height.Equals(other.height);
    public override readonly bool Equals(object? obj) => obj is Rect other && Equals(other);
    public override readonly int GetHashCode() => HashCode.Combine(x, y, width, height);
    public override readonly string ToString() => ValueText.Write(x, y, width, height);

    public static Rect Parse(string s, IFormatProvider? provider = null) => ValueText.Parse<Rect>(s);

    /// <summary>Parses "x y width height".</summary>
    public static bool TryParse(string? s, IFormatProvider? provider, out Rect result)
    {
        Span<float> n = stackalloc float[4];
        ValueText.Read(s, n, out var count);
        // The count alone decides, since Read also succeeds with one to three numbers. A fifth
        // number makes the count -1.
        result = count == 4 ? new Rect(n[0], n[1], n[2], n[3]) : default;
        return count == 4;
    }
}
