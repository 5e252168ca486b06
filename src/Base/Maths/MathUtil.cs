/*
 * Supplies stateless helpers for comparing, clamping, interpolating and converting numbers.
 * Comparisons of floats use Tolerance unless the caller passes an epsilon, and the shorter vectors
 * apply the same test to each coordinate. The geometry methods of the class build on these
 * members: SafeMoveTowards uses Approximately to detect a way of zero length, and ClosestDistance
 * needs AnglesToRadians for its sine.
 */
namespace Gloamcraft.Base;

/// <summary>
/// Functions for floating-point numbers. There are two kinds of approximate comparisons: an absolute one here with a tolerance of
/// 0.0001, and a relative one in <see cref="Scalar.Approximately"/>. They must not be exchanged, because callers depend on the
/// difference.
/// </summary>
public static partial class MathUtil
{
    public const float MsToKmh = 3.6f;
    public const float KmhToMs = 0.2777778f;
    public const float AnglesToRadians = 0.017453292f;
    public const float PiReciprocal = 0.31830987f;
    public const float TwoPiReciprocal = 0.15915494f;
    public const float TwoPi = 6.2831855f;

    /// <summary>
    /// The limit is absolute and exclusive. From 1024 upwards, neighbouring floats are more than
    /// 0.0001 apart, so only equal values pass there.
    /// </summary>
    private const float Tolerance = 0.0001f;

    /// <summary>
    /// Equality is tested first because the difference of two equal infinities is NaN, which would
    /// fail the second test.
    /// </summary>
    public static bool Approximately(float x, float y) => x == y || MathF.Abs(x - y) < Tolerance;

    public static bool Approximately(Vector2 first, Vector2 second) =>
        Approximately(first.x, second.x) && Approximately(first.y, second.y);

    public static bool Approximately(Vector3 first, Vector3 second) =>
        Approximately(first.x, second.x) && Approximately(first.y, second.y) && Approximately(first.z, second.z);

    /// <summary>Uses the relative comparison, unlike the methods for shorter vectors.</summary>
    public static bool Approximately(Vector4 first, Vector4 second) =>
        Scalar.Approximately(first.x, second.x) && Scalar.Approximately(first.y, second.y)
        && Scalar.Approximately(first.z, second.z) && Scalar.Approximately(first.w, second.w);

    /// <summary>The ends of the range are included.</summary>
    public static bool IsApproximatelyEqual(float a, float b, float epsilon = 0f) => a >= b - epsilon && a <= b + epsilon;

    public static bool LessOrApproximatelyEqual(float a, float b) => a <= b || MathF.Abs(a - b) < Tolerance;

    public static bool GreaterOrApproximatelyEqual(float a, float b) => a >= b || MathF.Abs(a - b) < Tolerance;

    /// <summary>
    /// The opposite of GreaterOrApproximatelyEqual, except for NaN. 1 is not less than 1.00005
    /// here, but it is less than 1.001.
    /// </summary>
    public static bool LessAndNotApproximatelyEqual(float a, float b) => a < b && MathF.Abs(a - b) >= Tolerance;

    public static bool GreaterAndNotApproximatelyEqual(float a, float b) => a > b && a - b >= Tolerance;

    /// <summary>The two bounds may be in any order.</summary>
    public static float Clamp(float value, float bound1, float bound2) =>
        bound1 < bound2 ? Scalar.Clamp(value, bound1, bound2) : Scalar.Clamp(value, bound2, bound1);

    public static int MaxThree(int first, int second, int third) => Math.Max(first, Math.Max(second, third));

    public static int MinThree(int first, int second, int third) => Math.Min(first, Math.Min(second, third));

    /// <summary>The result is not clamped.</summary>
    public static float FastLerp(float a, float b, float t) => (b - a) * t + a;

    /// <summary>
    /// Stops at 0 instead of changing the sign. With the amount 2, 5 becomes 3, -5 becomes -3 and 1
    /// becomes 0.
    /// </summary>
    public static float AddTowardZero(float value, float amount) =>
        MathF.Abs(value) < amount ? 0f : value >= 0f ? value - amount : value + amount;

    public static float PositiveMod(float divident, float divisor)
    {
        divisor = MathF.Abs(divisor);
        // The remainder has the sign of the dividend, so a negative one is moved up by one
        // divisor: -1 and 3 give -1, then 2. A divisor of 0 gives NaN.
        var rest = divident % divisor;
        return rest < 0f ? rest + divisor : rest;
    }

    public static double PositiveMod(double divident, double divisor)
    {
        divisor = Math.Abs(divisor);
        var rest = divident % divisor;
        return rest < 0d ? rest + divisor : rest;
    }

    public static int PositiveMod(int divident, int divisor)
    {
        // Unlike the floating-point versions, the integer one throws for a divisor of 0. Math.Abs
        // also throws for int.MinValue.
        divisor = Math.Abs(divisor);
        var rest = divident % divisor;
        return rest < 0 ? rest + divisor : rest;
    }

    public static float ConvertAnglesToRadians(float angles) => angles * AnglesToRadians;

    public static float ConvertRadiansToAngles(float radians) => radians / AnglesToRadians;

    public static float KilometersPerHourToMetersPerSecond(float kilometersPerHour) => kilometersPerHour * KmhToMs;

    public static float MetersPerSecondToKilometersPerHour(float metersPerSecond) => metersPerSecond * MsToKmh;
}
