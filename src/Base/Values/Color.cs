/*
 * Holds a colour as four floats and does arithmetic on each channel, alpha included. The operators
 * don't clamp, so intermediate results may be negative or greater than 1; the range is only
 * enforced by the conversion to Color32. Text is read as hexadecimal bytes through Color32 first,
 * and as plain numbers through ValueText if that fails.
 */
using System.Runtime.InteropServices;

namespace Gloamcraft.Base;

/// <summary>A colour with channels from 0 to 1.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Color(float r, float g, float b, float a = 1f) : IEquatable<Color>, IParsable<Color>
{
    public float r = r;
    public float g = g;
    public float b = b;
    public float a = a;

    public static Color White => new(1f, 1f, 1f);
    public static Color Black => new(0f, 0f, 0f);
    public static Color Grey => new(0.5f, 0.5f, 0.5f);
    /// <summary>
    /// The default value bypasses the constructor, so alpha is 0 here and not 1.
    /// </summary>
    public static Color Clear => default;
    public static Color Red => new(1f, 0f, 0f);
    public static Color Green => new(0f, 1f, 0f);
    public static Color Blue => new(0f, 0f, 1f);
    public static Color Yellow => new(1f, 1f, 0f);
    public static Color Magenta => new(1f, 0f, 1f);

    public readonly Color WithAlpha(float alpha) => new(r, g, b, alpha);

    /// <summary>
    /// Alpha is added as well: the sum of two opaque colours has an alpha of 2.
    /// </summary>
    public static Color operator +(Color a, Color b) => new(a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a);
    public static Color operator -(Color a, Color b) => new(a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a);
    public static Color operator *(Color a, Color b) => new(a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a);
    public static Color operator *(Color a, float factor) => new(a.r * factor, a.g * factor, a.b * factor, a.a * factor);
    public static Color operator *(float factor, Color a) => a * factor;
    public static Color operator /(Color a, float divisor) => new(a.r / divisor, a.g / divisor, a.b / divisor, a.a / divisor);

    /// <summary>Allows for rounding errors. <see cref="Equals(Color)"/> compares exactly.</summary>
    public static bool operator ==(Color a, Color b) => (Vector4)a == (Vector4)b;
    public static bool operator !=(Color a, Color b) => !(a == b);

    public static implicit operator Vector4(Color c) => new(c.r, c.g, c.b, c.a);
    public static implicit operator Color(Vector4 v) => new(v.x, v.y, v.z, v.w);

    /// <summary>
    /// Relies on the unclamped operators, because b - a is negative for a falling channel. From 1
    /// to 0 at t = 0.25, it is 1 + (-1) * 0.25 = 0.75. Clamping t keeps the result between both
    /// colours.
    /// </summary>
    public static Color Lerp(Color a, Color b, float t) => a + (b - a) * Scalar.Clamp01(t);

    /// <summary>
    /// Must stay exact to match GetHashCode: colours that are equal only by the tolerant operator
    /// can have different hash codes.
    /// </summary>
    public readonly bool Equals(Color other) =>
        r.Equals(other.r) && g.Equals(other.g) && b.Equals(other.b) && a.Equals(other.a);
    public override readonly bool Equals(object? obj) => obj is Color other && Equals(other);
    public override readonly int GetHashCode() => HashCode.Combine(r, g, b, a);
    public override readonly string ToString() => ValueText.Write(r, g, b, a);

    public static Color Parse(string s, IFormatProvider? provider = null) => ValueText.Parse<Color>(s);

    /// <summary>Parses "#rrggbb" or "#rrggbbaa". Three or four numbers are also accepted, and can be greater than 1.</summary>
    public static bool TryParse(string? s, IFormatProvider? provider, out Color result)
    {
        if (Color32.TryParse(s, provider, out var bytes))
        {
            // The implicit conversion divides each byte by 255, so "#ff0000" becomes 1, 0, 0 with
            // an alpha of 1.
            result = bytes;
            return true;
        }

        Span<float> n = stackalloc float[4];
        ValueText.Read(s, n, out var count);
        // Three numbers give an opaque colour, so "2 1 0.5" becomes 2, 1, 0.5, 1. With any other
        // count than 3 or 4, the result is transparent black and the method returns false.
        result = count is 3 or 4 ? new Color(n[0], n[1], n[2], count == 4 ? n[3] : 1f) : default;
        return count is 3 or 4;
    }
}
