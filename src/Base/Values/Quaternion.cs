using System.Runtime.InteropServices;

namespace Gloamcraft.Base;

/// <summary>A rotation. Angles are in degrees. Three angles are applied around z first, then x, then y.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Quaternion(float x, float y, float z, float w) : IEquatable<Quaternion>, IParsable<Quaternion>
{
    public float x = x;
    public float y = y;
    public float z = z;
    public float w = w;

    public static Quaternion Identity => new(0f, 0f, 0f, 1f);

    public readonly Quaternion Normalized
    {
        get
        {
            var length = MathF.Sqrt(Dot(this, this));
            return length > 1e-15f ? new Quaternion(x / length, y / length, z / length, w / length) : Identity;
        }
    }

    /// <summary>The opposite rotation.</summary>
    public readonly Quaternion Inverse
    {
        get
        {
            var squared = Dot(this, this);
            return squared > 0f ? new Quaternion(-x / squared, -y / squared, -z / squared, w / squared) : this;
        }
    }

    /// <summary>The rotation as three angles from 0 to 360.</summary>
    public readonly Vector3 Angles
    {
        get
        {
            var sine = Scalar.Clamp(2f * (w * x - y * z), -1f, 1f);
            // For a view straight up or down, rotations around y and z are the same, so only y is used.
            var pole = MathF.Abs(sine) > 0.999999f;
            var angles = new Vector3(
                MathF.Asin(sine),
                pole ? MathF.Atan2(-2f * (x * z - w * y), 1f - 2f * (y * y + z * z))
                    : MathF.Atan2(2f * (x * z + w * y), 1f - 2f * (x * x + y * y)),
                pole ? 0f : MathF.Atan2(2f * (x * y + w * z), 1f - 2f * (x * x + z * z))) / Scalar.Radians;
            return new Vector3(Scalar.Repeat(angles.x, 360f), Scalar.Repeat(angles.y, 360f), Scalar.Repeat(angles.z, 360f));
        }
    }

    public static Quaternion FromAngles(Vector3 angles) => FromAngles(angles.x, angles.y, angles.z);

    public static Quaternion FromAngles(float x, float y, float z)
    {
        var (sx, cx) = MathF.SinCos(x * Scalar.Radians * 0.5f);
        var (sy, cy) = MathF.SinCos(y * Scalar.Radians * 0.5f);
        var (sz, cz) = MathF.SinCos(z * Scalar.Radians * 0.5f);
        return new Quaternion(
            cy * sx * cz + sy * cx * sz,
            sy * cx * cz - cy * sx * sz,
            cy * cx * sz - sy * sx * cz,
            cy * cx * cz + sy * sx * sz);
    }

    public static Quaternion AngleAxis(float angle, Vector3 axis)
    {
        axis = axis.Normalized;
        if (axis.SquaredLength == 0f)
            return Identity;
        var (sine, cosine) = MathF.SinCos(angle * Scalar.Radians * 0.5f);
        return new Quaternion(axis.x * sine, axis.y * sine, axis.z * sine, cosine);
    }

    /// <summary>Returns the shortest rotation from one direction to the other.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        from = from.Normalized;
        to = to.Normalized;
        var cosine = Vector3.Dot(from, to);
        // For opposite directions many axes are possible. The vertical axis is preferred, because it keeps horizontal objects
        // upright.
        if (cosine < -0.999999f)
            return AngleAxis(180f, MathF.Abs(from.y) < 0.0001f ? Vector3.Up : Vector3.Perpendicular(from));
        var axis = Vector3.Cross(from, to);
        return new Quaternion(axis.x, axis.y, axis.z, 1f + cosine).Normalized;
    }

    /// <summary>Returns the rotation that turns z to the direction, and y as close as possible to the up vector.</summary>
    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.Up);

    /// <inheritdoc cref="Look(Vector3)"/>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        forward = forward.Normalized;
        if (forward.SquaredLength == 0f)
            return Identity;
        var right = Vector3.Cross(up, forward).Normalized;
        if (right.SquaredLength == 0f)
            return FromTo(Vector3.Forward, forward);
        return FromAxes(right, Vector3.Cross(forward, right), forward);
    }

    /// <summary>Returns the rotation whose axes are the three given unit vectors.</summary>
    public static Quaternion FromAxes(Vector3 right, Vector3 up, Vector3 forward)
    {
        var trace = right.x + up.y + forward.z;
        if (trace > 0f)
        {
            var s = MathF.Sqrt(trace + 1f) * 2f;
            return new Quaternion((up.z - forward.y) / s, (forward.x - right.z) / s, (right.y - up.x) / s, 0.25f * s);
        }

        if (right.x > up.y && right.x > forward.z)
        {
            var s = MathF.Sqrt(1f + right.x - up.y - forward.z) * 2f;
            return new Quaternion(0.25f * s, (up.x + right.y) / s, (forward.x + right.z) / s, (up.z - forward.y) / s);
        }

        if (up.y > forward.z)
        {
            var s = MathF.Sqrt(1f + up.y - right.x - forward.z) * 2f;
            return new Quaternion((up.x + right.y) / s, 0.25f * s, (forward.y + up.z) / s, (forward.x - right.z) / s);
        }
        else
        {
            var s = MathF.Sqrt(1f + forward.z - right.x - up.y) * 2f;
            return new Quaternion((forward.x + right.z) / s, (forward.y + up.z) / s, 0.25f * s, (right.y - up.x) / s);
        }
    }

    /// <summary>The right rotation is applied first.</summary>
    public static Quaternion operator *(Quaternion a, Quaternion b) => new(
        a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y,
        a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
        a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x,
        a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z);

    public static Vector3 operator *(Quaternion rotation, Vector3 point)
    {
        var axis = new Vector3(rotation.x, rotation.y, rotation.z);
        var twice = Vector3.Cross(axis, point) * 2f;
        return point + twice * rotation.w + Vector3.Cross(axis, twice);
    }

    public static float Dot(Quaternion a, Quaternion b) => a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;

    /// <summary>Returns the angle between two rotations in degrees, from 0 to 180.</summary>
    public static float Angle(Quaternion a, Quaternion b) =>
        2f * MathF.Acos(MathF.Min(MathF.Abs(Dot(a, b)), 1f)) / Scalar.Radians;

    /// <summary>Interpolates on the shortest path at a constant speed. The ratio is clamped to the range from 0 to 1.</summary>
    public static Quaternion Slerp(Quaternion a, Quaternion b, float t)
    {
        t = Scalar.Clamp01(t);
        var cosine = Dot(a, b);
        if (cosine < 0f)
        {
            b = new Quaternion(-b.x, -b.y, -b.z, -b.w);
            cosine = -cosine;
        }
        var weightA = 1f - t;
        var weightB = t;
        if (cosine < 0.9995f)
        {
            var angle = MathF.Acos(cosine);
            var sine = MathF.Sin(angle);
            weightA = MathF.Sin(weightA * angle) / sine;
            weightB = MathF.Sin(weightB * angle) / sine;
        }

        return new Quaternion(
            a.x * weightA + b.x * weightB,
            a.y * weightA + b.y * weightB,
            a.z * weightA + b.z * weightB,
            a.w * weightA + b.w * weightB).Normalized;
    }

    /// <summary>Allows for rounding errors. <see cref="Equals(Quaternion)"/> compares exactly.</summary>
    public static bool operator ==(Quaternion a, Quaternion b) => Dot(a, b) > 0.999999f;
    public static bool operator !=(Quaternion a, Quaternion b) => !(a == b);

    public readonly bool Equals(Quaternion other) =>
        x.Equals(other.x) && y.Equals(other.y) && z.Equals(other.z) && w.Equals(other.w);
    public override readonly bool Equals(object? obj) => obj is Quaternion other && Equals(other);
    public override readonly int GetHashCode() => HashCode.Combine(x, y, z, w);
    public override readonly string ToString() => ValueText.Write(x, y, z, w);

    public static Quaternion Parse(string s, IFormatProvider? provider = null) => ValueText.Parse<Quaternion>(s);

    /// <summary>Parses three angles such as "0 90 0", or four components.</summary>
    public static bool TryParse(string? s, IFormatProvider? provider, out Quaternion result)
    {
        Span<float> n = stackalloc float[4];
        ValueText.Read(s, n, out var count);
        result = count == 3 ? FromAngles(n[0], n[1], n[2]) : count == 4 ? new Quaternion(n[0], n[1], n[2], n[3]) : Identity;
        return count is 3 or 4;
    }
}
