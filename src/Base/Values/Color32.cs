/*
 * Stores a colour in four bytes and converts it implicitly from and to the float-based Color. Its
 * text form is hexadecimal: ToString writes all four channels, and TryParse reads that back or
 * assumes full alpha when only three are given. Color.TryParse also uses this parser for its
 * hexadecimal format.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Gloamcraft.Base;

/// <summary>A colour with one byte per channel. Red comes first in memory.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Color32(byte r, byte g, byte b, byte a = 255) : IEquatable<Color32>, IParsable<Color32>
{
    public byte r = r;
    public byte g = g;
    public byte b = b;
    public byte a = a;

    public static Color32 White => new(255, 255, 255);

    /// <summary>
    /// Dividing by 255 maps 255 to exactly 1, and converting back restores the same bytes.
    /// </summary>
    public static implicit operator Color(Color32 c) => new(c.r / 255f, c.g / 255f, c.b / 255f, c.a / 255f);

    /// <summary>The channels are clamped and rounded to the nearest byte.</summary>
    public static implicit operator Color32(Color c) => new(ToByte(c.r), ToByte(c.g), ToByte(c.b), ToByte(c.a));

    public static bool operator ==(Color32 a, Color32 b) => a.Equals(b);
    public static bool operator !=(Color32 a, Color32 b) => !a.Equals(b);

    public readonly bool Equals(Color32 other) => r == other.r && g == other.g && b == other.b && a == other.a;
    public override readonly bool Equals(object? obj) => obj is Color32 other && Equals(other);
    /// <summary>
    /// Each channel fills its own 8 bits, so different colours never share a hash code.
    /// </summary>
    public override readonly int GetHashCode() => r | g << 8 | b << 16 | a << 24;
    public override readonly string ToString() => $"#{r:x2}{g:x2}{b:x2}{a:x2}";

    public static Color32 Parse(string s, IFormatProvider? provider = null) => ValueText.Parse<Color32>(s);

    /// <summary>Parses "#rrggbb" or "#rrggbbaa".</summary>
    public static bool TryParse(string? s, IFormatProvider? provider, out Color32 result)
    {
        result = default;
        // A null string becomes an empty span, which the length check rejects before digits[0] is
        // read.
        var digits = s.AsSpan().Trim();
        if (digits.Length is not (7 or 9) || digits[0] != '#'
            || !uint.TryParse(digits[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
        {
            return false;
        }
        // Appends an alpha of 255, so that both lengths share the layout rrggbbaa: ff8000 becomes
        // ff8000ff. Six digits use 24 bits, so the shift loses nothing.
        if (digits.Length == 7)
            value = value << 8 | 255;
        result = new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    /// <summary>
    /// Clamping comes first, because the product must fit a byte. A channel of 0.5 gives 127.5,
    /// which is rounded to the even 128.
    /// </summary>
    private static byte ToByte(float channel) => (byte)MathF.Round(Scalar.Clamp01(channel) * 255f);
}
