using System.Numerics;

namespace Gloamcraft.Base;

/// <summary>
/// Interpolates a segment of a uniform cubic B-spline between numbers or vectors. The curve is smooth but doesn't pass through
/// its control points.
/// </summary>
public static class BSplineInterpolation
{
    public static T Interpolate<T>(T P0, T P1, T P2, T P3, float time)
        where T : IAdditionOperators<T, T, T>, ISubtractionOperators<T, T, T>, IMultiplyOperators<T, float, T>
    {
        var t2 = time * time;
        var t3 = time * time * time;
        return P0 * (MathF.Pow(1f - time, 3f) / 6f) + P1 * ((4f - 6f * t2 + 3f * t3) / 6f)
            + P2 * ((3f * time + 1f + 3f * t2 - 3f * t3) / 6f) + P3 * (t3 / 6f);
    }

    /// <summary>Returns the first derivative.</summary>
    public static T Velocity<T>(T P0, T P1, T P2, T P3, float time)
        where T : IAdditionOperators<T, T, T>, ISubtractionOperators<T, T, T>, IMultiplyOperators<T, float, T>
    {
        var u = 1f - time;
        var t2 = time * time;
        return P0 * (u * u * -0.5f) + P1 * ((9f * t2 - 12f * time) / 6f) + P2 * ((6f * time + 3f - 9f * t2) / 6f)
            + P3 * (t2 * 0.5f);
    }

    /// <summary>Returns the second derivative.</summary>
    public static T Acceleration<T>(T P0, T P1, T P2, T P3, float time)
        where T : IAdditionOperators<T, T, T>, ISubtractionOperators<T, T, T>, IMultiplyOperators<T, float, T>
    {
        return P0 * (1f - time) + P1 * ((18f * time - 12f) / 6f) + P2 * ((6f - 18f * time) / 6f) + P3 * time;
    }
}
