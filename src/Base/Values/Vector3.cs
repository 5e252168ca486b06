using System.Numerics;
using System.Runtime.InteropServices;

namespace Gloamcraft.Base;

/// <summary>A vector in a left-handed coordinate system: x points right, y up and z forward.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vector3(float x, float y, float z = 0f) : IEquatable<Vector3>, IParsable<Vector3>,
    IAdditionOperators<Vector3, Vector3, Vector3>, ISubtractionOperators<Vector3, Vector3, Vector3>,
    IMultiplyOperators<Vector3, float, Vector3>
{
    public float x = x;
    public float y = y;
    public float z = z;

    public static Vector3 Zero => default;
    public static Vector3 One => new(1f, 1f, 1f);
    public static Vector3 Right => new(1f, 0f, 0f);
    public static Vector3 Left => new(-1f, 0f, 0f);
    public static Vector3 Up => new(0f, 1f, 0f);
    public static Vector3 Down => new(0f, -1f, 0f);
    public static Vector3 Forward => new(0f, 0f, 1f);
    public static Vector3 Back => new(0f, 0f, -1f);

    public readonly float SquaredLength => x * x + y * y + z * z;
    public readonly float Length => MathF.Sqrt(SquaredLength);

    /// <summary>The vector with length 1. It is zero when the length is 0.00001 or less.</summary>
    public readonly Vector3 Normalized => Length is > 0.00001f and var length ? this / length : default;

    public float this[int index]
    {
        readonly get => index switch { 0 => x, 1 => y, 2 => z, _ => throw new IndexOutOfRangeException() };
        set
        {
            if (index == 0)
                x = value;
            else if (index == 1)
                y = value;
            else if (index == 2)
                z = value;
            else
                throw new IndexOutOfRangeException();
        }
    }

    public static Vector3 operator +(Vector3 a, Vector3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static Vector3 operator -(Vector3 a, Vector3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);
    public static Vector3 operator -(Vector3 a) => new(-a.x, -a.y, -a.z);
    public static Vector3 operator *(Vector3 a, float factor) => new(a.x * factor, a.y * factor, a.z * factor);
    public static Vector3 operator *(float factor, Vector3 a) => new(a.x * factor, a.y * factor, a.z * factor);
    public static Vector3 operator /(Vector3 a, float divisor) => new(a.x / divisor, a.y / divisor, a.z / divisor);

    /// <summary>Allows for rounding errors. <see cref="Equals(Vector3)"/> compares exactly.</summary>
    public static bool operator ==(Vector3 a, Vector3 b) => (a - b).SquaredLength < 9.99999944e-11f;
    public static bool operator !=(Vector3 a, Vector3 b) => !(a == b);

    public static float Dot(Vector3 a, Vector3 b) => a.x * b.x + a.y * b.y + a.z * b.z;
    public static Vector3 Cross(Vector3 a, Vector3 b) =>
        new(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);
    public static float Distance(Vector3 a, Vector3 b) => (a - b).Length;

    /// <summary>Multiplies the vectors component by component.</summary>
    public static Vector3 Scale(Vector3 a, Vector3 b) => new(a.x * b.x, a.y * b.y, a.z * b.z);
    public static Vector3 Min(Vector3 a, Vector3 b) => new(MathF.Min(a.x, b.x), MathF.Min(a.y, b.y), MathF.Min(a.z, b.z));
    public static Vector3 Max(Vector3 a, Vector3 b) => new(MathF.Max(a.x, b.x), MathF.Max(a.y, b.y), MathF.Max(a.z, b.z));
    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => a + (b - a) * Scalar.Clamp01(t);
    public static Vector3 LerpUnclamped(Vector3 a, Vector3 b, float t) => a + (b - a) * t;

    public static Vector3 Reflect(Vector3 direction, Vector3 normal) => direction - normal * (2f * Dot(direction, normal));

    /// <summary>Returns the angle between two directions in degrees, from 0 to 180.</summary>
    public static float Angle(Vector3 from, Vector3 to)
    {
        var lengths = MathF.Sqrt(from.SquaredLength * to.SquaredLength);
        return lengths < 1e-15f ? 0f : MathF.Acos(Scalar.Clamp(Dot(from, to) / lengths, -1f, 1f)) / Scalar.Radians;
    }

    public static Vector3 MoveTowards(Vector3 current, Vector3 target, float maxDelta)
    {
        var way = target - current;
        var length = way.Length;
        return length <= maxDelta || length == 0f ? target : current + way / length * maxDelta;
    }

    /// <summary>
    /// Interpolates the direction at a constant angular speed, and also the length. The ratio is clamped to the range from 0 to
    /// 1.
    /// </summary>
    public static Vector3 Slerp(Vector3 a, Vector3 b, float t)
    {
        t = Scalar.Clamp01(t);
        var lengthA = a.Length;
        var lengthB = b.Length;
        if (lengthA < 0.00001f || lengthB < 0.00001f)
            return Lerp(a, b, t);
        var from = a / lengthA;
        var to = b / lengthB;
        var cosine = Scalar.Clamp(Dot(from, to), -1f, 1f);
        if (cosine > 0.99999f)
            return Lerp(a, b, t);
        var side = to - from * cosine;
        // Opposite directions have no shortest path, so any perpendicular direction is used.
        side = side.Length > 0.0001f ? side.Normalized : Perpendicular(from);
        var angle = MathF.Acos(cosine) * t;
        return (from * MathF.Cos(angle) + side * MathF.Sin(angle)) * Scalar.Lerp(lengthA, lengthB, t);
    }

    /// <summary>Normalises the first vector, and makes the second one a unit vector perpendicular to it.</summary>
    public static void OrthoNormalize(ref Vector3 normal, ref Vector3 tangent)
    {
        normal = normal.Length > 0.00001f ? normal.Normalized : Right;
        tangent -= normal * Dot(normal, tangent);
        tangent = tangent.Length > 0.00001f ? tangent.Normalized : Perpendicular(normal);
    }

    /// <summary>Returns any unit vector that is perpendicular to the given direction.</summary>
    public static Vector3 Perpendicular(Vector3 direction) =>
        Cross(direction, MathF.Abs(direction.y) < 0.9f * direction.Length ? Up : Right).Normalized;

    public readonly bool Equals(Vector3 other) => x.Equals(other.x) && y.Equals(other.y) && z.Equals(other.z);
    public override readonly bool Equals(object? obj) => obj is Vector3 other && Equals(other);
    public override readonly int GetHashCode() => HashCode.Combine(x, y, z);
    public override readonly string ToString() => ValueText.Write(x, y, z);

    public static Vector3 Parse(string s, IFormatProvider? provider = null) => ValueText.Parse<Vector3>(s);

    /// <summary>
    /// Parses three numbers such as "1 2 3". With two numbers z is 0, and a single number is used for all components.
    /// </summary>
    public static bool TryParse(string? s, IFormatProvider? provider, out Vector3 result)
    {
        Span<float> n = stackalloc float[3];
        var read = ValueText.Read(s, n, out var count);
        result = !read ? default : count == 1 ? new Vector3(n[0], n[0], n[0]) : new Vector3(n[0], n[1], n[2]);
        return read;
    }
}
