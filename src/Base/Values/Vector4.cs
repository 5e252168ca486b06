/*
 * Provides a four-component float vector with arithmetic, a dot product and a text form. The
 * operators == and != allow a small distance, while Equals and GetHashCode use the exact
 * components. Implicit conversions connect it with Vector2 and Vector3: widening fills the new
 * components with 0, and narrowing drops the surplus ones. Parsing and writing go through
 * ValueText.
 */
using System.Runtime.InteropServices;

namespace Gloamcraft.Base;

/// <summary>
/// The sequential layout keeps the fields in memory in the order x, y, z, w.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vector4(float x, float y, float z = 0f, float w = 0f) : IEquatable<Vector4>, IParsable<Vector4>
{
    public float x = x;
    public float y = y;
    public float z = z;
    public float w = w;

    public static Vector4 Zero => default;
    public static Vector4 One => new(1f, 1f, 1f, 1f);

    public readonly float SquaredLength => x * x + y * y + z * z + w * w;
    public readonly float Length => MathF.Sqrt(SquaredLength);

    /// <summary>
    /// Indices 0 to 3 stand for x, y, z and w, and any other index throws for both reading and
    /// writing.
    /// </summary>
    public float this[int index]
    {
        readonly get => index switch { 0 => x, 1 => y, 2 => z, 3 => w, _ => throw new IndexOutOfRangeException() };
        set
        {
            if (index == 0)
                x = value;
            else if (index == 1)
                y = value;
            else if (index == 2)
                z = value;
            else if (index == 3)
                w = value;
            else
                throw new IndexOutOfRangeException();
        }
    }

    public static Vector4 operator +(Vector4 a, Vector4 b) => new(a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w);
    public static Vector4 operator -(Vector4 a, Vector4 b) => new(a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w);
    public static Vector4 operator -(Vector4 a) => new(-a.x, -a.y, -a.z, -a.w);
    public static Vector4 operator *(Vector4 a, float factor) => new(a.x * factor, a.y * factor, a.z * factor, a.w * factor);
    public static Vector4 operator *(float factor, Vector4 a) => a * factor;
    public static Vector4 operator /(Vector4 a, float divisor) => new(a.x / divisor, a.y / divisor, a.z / divisor, a.w / divisor);

    /// <summary>Allows for rounding errors. <see cref="Equals(Vector4)"/> compares exactly.</summary>
    public static bool operator ==(Vector4 a, Vector4 b) => (a - b).SquaredLength < 9.99999944e-11f;
    /// <summary>
    /// This shares the tolerance of ==, so two vectors can be neither != nor Equals to each other.
    /// </summary>
    public static bool operator !=(Vector4 a, Vector4 b) => !(a == b);

    /// <summary>
    /// The resulting w is 0, so code that needs a w of 1 must set it afterwards.
    /// </summary>
    public static implicit operator Vector4(Vector3 v) => new(v.x, v.y, v.z);
    public static implicit operator Vector4(Vector2 v) => new(v.x, v.y);
    /// <summary>
    /// Cuts off w and doesn't divide by it, so (2, 4, 6, 2) becomes (2, 4, 6).
    /// </summary>
    public static implicit operator Vector3(Vector4 v) => new(v.x, v.y, v.z);
    public static implicit operator Vector2(Vector4 v) => new(v.x, v.y);

    public static float Dot(Vector4 a, Vector4 b) => a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;

    /// <summary>
    /// Compares without tolerance, and NaN equals NaN, so that equal vectors have equal hash codes.
    /// </summary>
    public readonly bool Equals(Vector4 other) =>
        x.Equals(other.x) && y.Equals(other.y) && z.Equals(other.z) && w.Equals(other.w);
    public override readonly bool Equals(object? obj) => obj is Vector4 other && Equals(other);
    public override readonly int GetHashCode() => HashCode.Combine(x, y, z, w);
    public override readonly string ToString() => ValueText.Write(x, y, z, w);

    /// <summary>
    /// The provider is ignored, because ValueText reads with the invariant culture.
    /// </summary>
    public static Vector4 Parse(string s, IFormatProvider? provider = null) => ValueText.Parse<Vector4>(s);

    /// <summary>
    /// Parses four numbers such as "1 2 3 4". Missing ones are 0, but a single number is used for all components.
    /// </summary>
    public static bool TryParse(string? s, IFormatProvider? provider, out Vector4 result)
    {
        Span<float> n = stackalloc float[4];
        var read = ValueText.Read(s, n, out var count);
        // Unread slots keep the zeros that stackalloc provides while locals are initialised, so "1
        // 2" gives (1, 2, 0, 0). A single number is spread by multiplication, so "2" gives (2, 2,
        // 2, 2). Blank text, a fifth number or a word gives the zero vector and false.
        result = !read ? default : count == 1 ? One * n[0] : new Vector4(n[0], n[1], n[2], n[3]);
        return read;
    }
}
