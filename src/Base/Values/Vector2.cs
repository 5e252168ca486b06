/*
 * Provides a two-component float vector with arithmetic, interpolation, angles and a text form.
 * There are two kinds of equality: the operators allow a small distance, while Equals and
 * GetHashCode work on the exact components. Implicit conversions to and from Vector3 let both
 * types be mixed in expressions. Clamping and the degree conversion come from Scalar, and the text
 * form from ValueText.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Gloamcraft.Base;

/// <summary>
/// The sequential layout keeps x before y in memory.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vector2(float x, float y) : IEquatable<Vector2>, IParsable<Vector2>,
    IAdditionOperators<Vector2, Vector2, Vector2>, ISubtractionOperators<Vector2, Vector2, Vector2>,
    IMultiplyOperators<Vector2, float, Vector2>
{
    public float x = x;
    public float y = y;

    public static Vector2 Zero => default;
    public static Vector2 One => new(1f, 1f);
    public static Vector2 Right => new(1f, 0f);

    public readonly float SquaredLength => x * x + y * y;
    public readonly float Length => MathF.Sqrt(SquaredLength);

    /// <summary>The vector with length 1. It is zero when the length is 0.00001 or less.</summary>
    public readonly Vector2 Normalized => Length is > 0.00001f and var length ? this / length : default;

    public float this[int index]
    {
        readonly get => index switch { 0 => x, 1 => y, _ => throw new IndexOutOfRangeException() };
        set
        {
            if (index == 0)
                x = value;
            else if (index == 1)
                y = value;
            else
                throw new IndexOutOfRangeException();
        }
    }

    public static Vector2 operator +(Vector2 a, Vector2 b) => new(a.x + b.x, a.y + b.y);
    public static Vector2 operator -(Vector2 a, Vector2 b) => new(a.x - b.x, a.y - b.y);
    public static Vector2 operator -(Vector2 a) => new(-a.x, -a.y);
    /// <summary>
    /// Multiplies component by component. Dot gives the scalar product.
    /// </summary>
    public static Vector2 operator *(Vector2 a, Vector2 b) => new(a.x * b.x, a.y * b.y);
    public static Vector2 operator *(Vector2 a, float factor) => new(a.x * factor, a.y * factor);
    public static Vector2 operator *(float factor, Vector2 a) => new(a.x * factor, a.y * factor);
    /// <summary>
    /// A zero divisor throws nothing and gives infinite or NaN components.
    /// </summary>
    public static Vector2 operator /(Vector2 a, float divisor) => new(a.x / divisor, a.y / divisor);
    public static Vector2 operator /(Vector2 a, Vector2 b) => new(a.x / b.x, a.y / b.y);

    /// <summary>Allows for rounding errors. <see cref="Equals(Vector2)"/> compares exactly.</summary>
    public static bool operator ==(Vector2 a, Vector2 b) => (a - b).SquaredLength < 9.99999944e-11f;
    /// <summary>
    /// Vectors less than about 0.00001 apart count as equal, since the limit applies to the squared
    /// distance. With a NaN component, a vector is unequal even to itself.
    /// </summary>
    public static bool operator !=(Vector2 a, Vector2 b) => !(a == b);

    /// <summary>
    /// Drops z without a cast, so a Vector3 passed as a Vector2 silently loses its depth.
    /// </summary>
    public static implicit operator Vector2(Vector3 v) => new(v.x, v.y);
    public static implicit operator Vector3(Vector2 v) => new(v.x, v.y, 0f);

    public static float Dot(Vector2 a, Vector2 b) => a.x * b.x + a.y * b.y;
    public static Vector2 Max(Vector2 a, Vector2 b) => new(MathF.Max(a.x, b.x), MathF.Max(a.y, b.y));
    public static Vector2 Lerp(Vector2 a, Vector2 b, float t) => a + (b - a) * Scalar.Clamp01(t);
    public static Vector2 LerpUnclamped(Vector2 a, Vector2 b, float t) => a + (b - a) * t;

    /// <summary>Returns the angle between two directions in degrees, from 0 to 180.</summary>
    public static float Angle(Vector2 from, Vector2 to)
    {
        // A single root of the product gives both lengths multiplied.
        var lengths = MathF.Sqrt(from.SquaredLength * to.SquaredLength);
        // Rounding can push the quotient slightly past 1, where Acos would return NaN, hence the
        // clamp. A zero vector has no direction and gives 0. For (1, 0) and (0, 1) the quotient is
        // 0, which gives 90 degrees.
        return lengths < 1e-15f ? 0f : MathF.Acos(Scalar.Clamp(Dot(from, to) / lengths, -1f, 1f)) / Scalar.Radians;
    }

    /// <summary>
    /// Dictionaries and sets use this exact comparison. The tolerance of == would not fit
    /// GetHashCode, as nearly equal vectors usually have different hash codes.
    /// </summary>
    public readonly bool Equals(Vector2 other) => x.Equals(other.x) && y.Equals(other.y);
    public override readonly bool Equals(object? obj) => obj is Vector2 other && Equals(other);
    public override readonly int GetHashCode() => HashCode.Combine(x, y);
    public override readonly string ToString() => ValueText.Write(x, y);

    public static Vector2 Parse(string s, IFormatProvider? provider = null) => ValueText.Parse<Vector2>(s);

    /// <summary>Parses two numbers such as "1 2", or one number for both components.</summary>
    public static bool TryParse(string? s, IFormatProvider? provider, out Vector2 result)
    {
        Span<float> n = stackalloc float[2];
        var read = ValueText.Read(s, n, out var count);
        // A successful read has a count of 1 or 2, so the index is valid. For "3" it is 0 and both
        // components become 3, and for "1 2" it is 1.
        result = !read ? default : new Vector2(n[0], n[count - 1]);
        return read;
    }
}
