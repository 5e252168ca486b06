namespace Gloamcraft.Base;

public static partial class MathUtil
{
    /// <summary>Subtracts or adds at most one full turn, so the angle must lie between -540 and 540 degrees.</summary>
    public static float ClampAngle(float angle, float maxAngle)
    {
        if (MathF.Abs(angle) > 180f)
            angle -= 360f * Scalar.Sign(angle);
        return Scalar.Clamp(angle, -maxAngle, maxAngle);
    }

    /// <summary>Returns an angle from -π to π. Both ends are possible.</summary>
    public static float NormalizeAngleInRadians(float angle)
    {
        if (angle >= 3.1415927f)
            return angle - MathF.Round(angle * TwoPiReciprocal) * TwoPi;
        if (angle <= -3.1415927f)
            return angle + MathF.Round(-angle * TwoPiReciprocal) * TwoPi;
        return angle;
    }

    /// <summary>The sine is only correct from -π to π. For other angles it has the sign of the angle.</summary>
    public static void SinCos(float angle, out float sin, out float cos)
    {
        cos = MathF.Cos(angle);
        sin = MathF.Sqrt(1f - cos * cos);
        if (!(angle > 0f))
            sin = -sin;
    }

    public static float LerpList(IList<float> samples, float factor, float resolution = 1f)
    {
        var (lower, upper, weight) = Neighbours(factor, resolution);
        return samples[lower] + weight * (samples[upper] - samples[lower]);
    }

    public static float LerpList(IList<int> samples, float factor, float resolution = 1f)
    {
        var (lower, upper, weight) = Neighbours(factor, resolution);
        return samples[lower] + weight * ((float)samples[upper] - samples[lower]);
    }

    public static float LerpAngleList(IList<float> samples, float factor, float resolution = 1f)
    {
        var (lower, upper, weight) = Neighbours(factor, resolution);
        return Scalar.LerpAngle(samples[lower], samples[upper], weight);
    }

    /// <summary>The samples are positions on a circle with the given circumference.</summary>
    public static float CircularLerpList(IList<float> samples, float factor, float resolution, float length)
    {
        var (lower, upper, weight) = Neighbours(factor, resolution);
        return CircularLerp(samples[lower], samples[upper], weight, length);
    }

    /// <summary>Interpolates in the direction of increasing values.</summary>
    public static float CircularLerp(float from, float to, float t, float length)
    {
        if (to < from)
            to += length;
        return Scalar.Repeat(from + (to - from) * Scalar.Clamp01(t), length);
    }

    private static (int Lower, int Upper, float Weight) Neighbours(float factor, float resolution)
    {
        var position = factor / resolution;
        return ((int)MathF.Floor(position), (int)MathF.Ceiling(position), position - MathF.Floor(position));
    }

    /// <summary>Longitude 0 points along +z, longitude 90 along +x, and latitude 90 along +y.</summary>
    public static Vector3 SphericalToCartesian(float longitude, float latitude)
    {
        SinCos(latitude * AnglesToRadians, out var height, out var radius);
        var turn = longitude * AnglesToRadians;
        return new Vector3(radius * MathF.Sin(turn), height, radius * MathF.Cos(turn));
    }

    public static Vector3 SphericalToCartesian(Vector2 position) => SphericalToCartesian(position.x, position.y);

    public static Vector3 ToCartesian(Vector2 spherical) => SphericalToCartesian(spherical.x, spherical.y);

    /// <summary>Returns the longitude and latitude, with z = 0.</summary>
    public static Vector3 ToCartesian(Vector3 cartesian) => CartesianToSpherical(cartesian);

    public static Vector2 CartesianToSpherical(Vector3 position3D)
    {
        var n = position3D.Normalized;
        return new Vector2(MathF.Atan2(n.x, n.z) / AnglesToRadians, MathF.Asin(n.y) / AnglesToRadians);
    }

    /// <summary>Interpolates between two spherical positions on the shortest path over the sphere.</summary>
    public static Vector2 Lerp(Vector2 From, Vector2 To, float ratio) =>
        CartesianToSpherical(Vector3.Slerp(SphericalToCartesian(From), SphericalToCartesian(To), ratio));

    /// <summary>Returns the direction of the sum and not the mean point.</summary>
    public static Vector3 TriangleCenter(Vector3 a, Vector3 b, Vector3 c) => (a + b + c).Normalized;

    /// <summary>
    /// Returns a direction with the angle <paramref name="fi"/> to <paramref name="u"/>, rotated around it by
    /// <paramref name="teta"/>.
    /// </summary>
    public static Vector3 RotateAround(Vector3 u, float fi, float teta)
    {
        var upright = Quaternion.FromTo(Vector3.Up, u);
        var p = (90f - fi) * AnglesToRadians;
        var e = teta * AnglesToRadians;
        return MathF.Sin(p) * u
            + MathF.Cos(p) * (MathF.Cos(e) * (upright * Vector3.Forward) + MathF.Sin(e) * (upright * Vector3.Right));
    }
}
