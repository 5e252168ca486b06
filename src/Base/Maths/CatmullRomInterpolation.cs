using System.Numerics;

namespace Gloamcraft.Base;

/// <summary>
/// Interpolates a segment of a uniform Catmull-Rom spline between numbers or vectors. It goes from the second control point to
/// the third.
/// </summary>
public static class CatmullRomInterpolation
{
    public static T Interpolate<T>(T control0, T control1, T control2, T control3, float time)
        where T : IAdditionOperators<T, T, T>, ISubtractionOperators<T, T, T>, IMultiplyOperators<T, float, T>
    {
        var a = control1 * 3f - control0 - control2 * 3f + control3;
        var b = control0 * 2f - control1 * 5f + control2 * 4f - control3;
        var c = control2 - control0;
        return (a * (time * time * time) + b * (time * time) + c * time + control1 * 2f) * 0.5f;
    }

    /// <summary>Returns the first derivative.</summary>
    public static T Velocity<T>(T control0, T control1, T control2, T control3, float time)
        where T : IAdditionOperators<T, T, T>, ISubtractionOperators<T, T, T>, IMultiplyOperators<T, float, T>
    {
        var a = control1 * 3f - control0 - control2 * 3f + control3;
        var b = control0 * 2f - control1 * 5f + control2 * 4f - control3;
        var c = control2 - control0;
        return (a * (3f * time * time) + b * (2f * time) + c) * 0.5f;
    }

    /// <summary>Returns the second derivative.</summary>
    public static T Acceleration<T>(T control0, T control1, T control2, T control3, float time)
        where T : IAdditionOperators<T, T, T>, ISubtractionOperators<T, T, T>, IMultiplyOperators<T, float, T>
    {
        var a = control1 * 3f - control0 - control2 * 3f + control3;
        var b = control0 * 2f - control1 * 5f + control2 * 4f - control3;
        return (a * (6f * time) + b * 2f) * 0.5f;
    }
}
