/*
 * Compares the maths helpers with values that can be worked out by hand: scalar and angle
 * functions, geometry, splines, easing functions and colours. Tests of easing go through the table
 * EasingFunctions.All, and NAnimationCurve picks its function from the same names. Where rounding
 * matters, a number of decimals or a small distance is allowed.
 */
namespace Gloamcraft.Base.Tests;

public class MathsTests
{
    [Fact]
    public void Comparisons_angles_and_remainders()
    {
        Assert.True(MathUtil.Approximately(1f, 1.00005f));
        Assert.False(MathUtil.Approximately(1f, 1.0002f));
        // The same difference passes for single floats above, so vectors are compared more
        // strictly.
        Assert.False(MathUtil.Approximately(new Vector4(1, 1, 1, 1), new Vector4(1.00005f, 1, 1, 1)));
        // A difference of exactly the tolerance still counts as equal.
        Assert.True(MathUtil.IsApproximatelyEqual(1.5f, 1f, 0.5f));
        // The bounds may come in reverse order; 5 lies between 0 and 10 and is kept.
        Assert.Equal(5f, MathUtil.Clamp(5f, 10f, 0f));
        // Angles are normalized before they are clamped: 190 becomes -170 and then -45, while -200
        // becomes 160 and is within the limit.
        Assert.Equal(-45f, MathUtil.ClampAngle(190f, 45f));
        Assert.Equal(160f, MathUtil.ClampAngle(-200f, 180f));
        Assert.Equal(-MathF.PI, MathUtil.NormalizeAngleInRadians(3f * MathF.PI), 4);
        // The sign of the divisor is ignored, and the result isn't negative.
        Assert.Equal(2, MathUtil.PositiveMod(-1, -3));
        Assert.Equal(2f, MathUtil.PositiveMod(-1f, 3f));
        Assert.Equal(15f, MathUtil.LerpList([0f, 10f, 20f], 0.75f, 0.5f));
        // Goes the short way across 360, from 350 up to 10, so the middle is 0 and not 180.
        Assert.Equal(0f, MathUtil.CircularLerp(350f, 10f, 0.5f, 360f));
        Assert.Equal(-1.5f, MathUtil.AddTowardZero(-2f, 0.5f));
    }

    [Fact]
    public void Rays_segments_and_rectangles()
    {
        var zero = Vector2.Zero;
        var right = Vector2.Right;
        Assert.Equal(new Vector2(2, 0), MathUtil.RayLineSegmentIntersection(zero, right, new Vector2(2, -1), new Vector2(2, 1)));
        // The segment lies behind the ray's origin; the next one is parallel to the ray. Both give
        // null.
        Assert.Null(MathUtil.RayLineSegmentIntersection(zero, right, new Vector2(-2, -1), new Vector2(-2, 1)));
        Assert.Null(MathUtil.RayLineSegmentIntersection(zero, right, new Vector2(1, 1), new Vector2(3, 1)));
        var rect = new Rect(0, 0, 10, 10);
        Assert.True(rect.InteresectsWithLine(new Vector2(-5, 5), new Vector2(15, 5)));
        // The line falls from 20 to 12 and so passes above the rectangle, whose top is at 10. The
        // vertical line after it has no finite slope.
        Assert.False(rect.InteresectsWithLine(new Vector2(-5, 20), new Vector2(15, 12)));
        Assert.True(rect.InteresectsWithLine(new Vector2(5, -5), new Vector2(5, 15)));
        Assert.True(new Vector3(1, 1, 0).IsBetween(Vector3.Right, Vector3.Up));
        // Lies in the plane of both vectors but on the opposite side, so being coplanar isn't
        // enough.
        Assert.False(new Vector3(-1, -1, 0).IsBetween(Vector3.Right, Vector3.Up));
        Assert.True(
            Plane.Through(Vector3.Up, Vector3.Up)
                .PlaneIntersection(Plane.Through(Vector3.Right, Vector3.Right), out var point, out _));
        // The planes y = 1 and x = 1 meet in a line along z, so z is free and isn't compared.
        Assert.Equal((1f, 1f), (point.x, point.y));
        var around = MathUtil.RotateAround(Vector3.Up, 90f, 90f);
        Assert.True((around - Vector3.Right).Length < 0.001f);
    }

    [Fact]
    public void Interpolations_and_easing_functions_meet_their_end_values()
    {
        // Steps of 0.25 are exact in binary, so the loop really reaches 1.
        for (var t = 0f; t <= 1f; t += 0.25f)
        {
            // Evenly spaced control points make the curve a straight line, 3t; four equal points
            // make the spline constant.
            Assert.Equal(3f * t, CubicBezierInterpolation.Interpolate(0f, 1f, 2f, 3f, t), 4);
            Assert.Equal(2f, BSplineInterpolation.Interpolate(2f, 2f, 2f, 2f, t), 4);
        }

        // At t = 1 the curve passes through the third point. Its velocity there is half the
        // distance between the neighbours, (7 - 2) / 2 = 2.5.
        Assert.Equal(3f, CatmullRomInterpolation.Interpolate(1f, 2f, 3f, 7f, 1f), 4);
        Assert.Equal(2.5f, CatmullRomInterpolation.Velocity(1f, 2f, 3f, 7f, 1f), 4);
        Assert.Equal(
            new Vector2(3f, 6f),
            CatmullRomInterpolation.Interpolate(
                new Vector2(1f, 2f), new Vector2(2f, 4f), new Vector2(3f, 6f), new Vector2(7f, 0f), 1f));
        // The second derivative at 0 is 6 * (p0 - 2 * p1 + p2), here 6 * (0 - 0 + 1).
        Assert.Equal(6f, CubicBezierInterpolation.Acceleration(0f, 0f, 1f, 1f, 0f), 4);

        // These two return to 0 at the end, so they are exempt from ending at 1.
        Func<float, float>[] loops = [EasingFunctions.LinearInOut, EasingFunctions.Liner010];
        foreach (var (name, function) in EasingFunctions.All)
        {
            Assert.Equal(0f, function(0f), 5);
            Assert.Equal(loops.Contains(function) ? 0f : 1f, function(1f), 5);
            Assert.Same(function, EasingFunctions.Get(name));
        }

        // The order of the table is fixed as well, and names must match exactly, down to the space
        // in "Quartic EaseIn".
        Assert.Equal(
            ["Linear", "LinearInOut", "SineEaseIn", "SineEaseOut", "SineEaseInOut", "QuadraticEaseIn"],
            EasingFunctions.All.Take(6).Select(pair => pair.Key));
        Assert.Null(EasingFunctions.Get("QuarticEaseIn"));
        Assert.NotNull(EasingFunctions.Get("Quartic EaseIn"));
        // Between the ends a function may leave the range 0 to 1: this one overshoots, and
        // NoNoFunction reaches 2.
        Assert.Equal(1.0876975f, EasingFunctions.EaseOutBack(0.5f), 5);
        Assert.Equal(0.3025f, EasingFunctions.BounceInFunction(0.2f), 5);
        Assert.Equal(2f, EasingFunctions.NoNoFunction(0.4f), 5);
        Assert.Equal(1f, EasingFunctions.NoNoFunction(1f), 5);
        Assert.Equal(1f, EasingFunctions.EaseInElastic(1f), 5);
    }

    /// <summary>
    /// Without a name the curve is linear; with "QuadraticEaseIn" 0.3 gives 0.3 * 0.3 = 0.09. An
    /// unknown name falls back to linear and is logged once, not at each evaluation.
    /// </summary>
    [Fact]
    public void Animation_curve_uses_the_easing_function_with_its_name()
    {
        var curve = new NAnimationCurve();
        Assert.Equal(0.3f, curve.Evaluete(0.3f));
        curve.FunctionName = "QuadraticEaseIn";
        Assert.Equal(0.09f, curve.Evaluete(0.3f), 5);
        using var log = new LogCapture();
        curve.FunctionName = "Unknown";
        Assert.Equal(0.3f, curve.Evaluete(0.3f));
        Assert.Equal(0.4f, curve.Evaluete(0.4f));
        Assert.Single(log.Entries);
    }

    [Fact]
    public void Colours()
    {
        Assert.Equal("0A0B0C", ColorUtil.ColorToWebColor(new Color32(10, 11, 12)));
        // Red, green and blue are packed into x as 0 * 65536 + 1 * 256 + 2 = 258, and alpha goes
        // to y.
        Assert.Equal(new Vector2(258, 3), ColorUtil.PackColorToVector2(new Color32(0, 1, 2, 3)));
        // Red is in the highest byte here, whereas the next conversion expects alpha there: 0x80
        // gives 128 / 255.
        Assert.Equal(new Color32(17, 34, 51, 68), ColorUtil.UnpackColorFromRGBA(0x11223344));
        Assert.Equal(new Color(1f, 0f, 0f, 128 / 255f), ColorUtil.ConvertSRGBColor(unchecked((int)0x80ff0000)));
        // The hue is returned in r as a fraction of the circle; blue is at 240 of 360 degrees.
        Assert.Equal(0.6666667f, ColorUtil.RGBtoHCV(Color.Blue).r, 4);
        // White has no saturation and full lightness, and alpha is passed through.
        Assert.True(ColorUtil.RGBtoHSL(new Color(1f, 1f, 1f, 0.3f)) == new Color(0f, 0f, 1f, 0.3f));
    }
}
