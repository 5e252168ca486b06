using System.Numerics;

namespace Gloamcraft.Base;

/// <summary>Interpolates a cubic Bézier segment between numbers or vectors. The time is not clamped.</summary>
public static class CubicBezierInterpolation
{
    public static T Interpolate<T>(T start, T control1, T control2, T end, float time)
        where T : IAdditionOperators<T, T, T>, ISubtractionOperators<T, T, T>, IMultiplyOperators<T, float, T>
    {
        var u = 1f - time;
        return start * (u * u * u) + control1 * (3f * u * u * time) + control2 * (3f * u * time * time)
            + end * (time * time * time);
    }

    /// <summary>Returns the first derivative.</summary>
    public static T Velocity<T>(T start, T control1, T control2, T end, float time)
        where T : IAdditionOperators<T, T, T>, ISubtractionOperators<T, T, T>, IMultiplyOperators<T, float, T>
    {
        var a = control1 * 3f - start - control2 * 3f + end;
        var b = start - control1 * 2f + control2;
        return (a * (time * time) + b * (2f * time) + (control1 - start)) * 3f;
    }

    /// <summary>Returns the second derivative.</summary>
    public static T Acceleration<T>(T start, T control1, T control2, T end, float time)
        where T : IAdditionOperators<T, T, T>, ISubtractionOperators<T, T, T>, IMultiplyOperators<T, float, T>
    {
        var a = control1 * 3f - start - control2 * 3f + end;
        var b = start - control1 * 2f + control2;
        return (b + a * time) * 6f;
    }

    /// <summary>Interpolates from start to end with a slope of zero at both.</summary>
    public static float SmoothInterpolation(float start, float end, float time) =>
        start * ((1f - time) * (1f - time)) * (2f * time + 1f) + end * (time * time) * (3f - 2f * time);
}
