/*
 * Maps floats linearly from one range to another and evaluates straight lines given by two points.
 * Normalize is the mapping onto 0 to 1, and the line method with plain coordinates forwards to the
 * one with vectors. Ranges and points that define no mapping or line raise an ArgumentException.
 */
namespace Gloamcraft.Battle.BehaviourMaths;

/// <summary>
/// Floating-point helpers for code outside the simulation's fixed-point arithmetic. The Base project has another class with
/// this name.
/// </summary>
public static class MathUtil
{
    public const float StraightAngleInDegrees = 180;
    public const float RightAngleInDegrees = 90;
    public const float CosineOf179Degrees = -0.9991f;
    public const float CosineOf45Degrees = 0.70710677f;
    public const float TwoPI = 6.2831855f;

    public static float Normalize(float value, float min, float max) => ScaleNumberToRange(value, min, max, 0, 1);

    /// <summary>A value that lies outside its range by a rounding error counts as the end of the range.</summary>
    public static float ScaleNumberToRange(
        float value, float currentRangeLowerBound, float currentRangeUpperBound, float targetRangeLowerBound,
        float targetRangeUpperBound)
    {
        // Equal bounds are refused too, because the width of this range is the divisor below.
        if (currentRangeLowerBound >= currentRangeUpperBound)
            throw new ArgumentException("Lower bound of current range is not less than Upper bound of current range.");
        if (targetRangeLowerBound >= targetRangeUpperBound)
            throw new ArgumentException("Lower bound of target range is not less than Upper bound of target range.");
        // Has to run before the range check, which would otherwise throw for a value that is only
        // a rounding error outside.
        if (value < currentRangeLowerBound && Base.MathUtil.Approximately(value, currentRangeLowerBound))
            value = currentRangeLowerBound;
        else if (value > currentRangeUpperBound && Base.MathUtil.Approximately(value, currentRangeUpperBound))
            value = currentRangeUpperBound;
        // NaN ends up here as well, since both comparisons in IsBetween are false for it.
        if (!IsBetween(value, currentRangeLowerBound, currentRangeUpperBound))
        {
            throw new ArgumentOutOfRangeException(
                nameof(value), "Value must be in the range of [currentRangeLowerBound, currentRangeUpperBound].");
        }
        // For example, 5 in the range 0 to 10 mapped to 20 to 40 gives 20 * 5 / 10 + 20 = 30.
        return (targetRangeUpperBound - targetRangeLowerBound) * (value - currentRangeLowerBound)
            / (currentRangeUpperBound - currentRangeLowerBound) + targetRangeLowerBound;
    }

    public static bool IsBetween(float value, float lower, float upper) => lower <= value && value <= upper;

    /// <summary>The y value at x of the line through both points.</summary>
    public static float FindLineValue(Vector2 p1, Vector2 p2, float x)
    {
        if (p1.Approximately(p2))
            throw new ArgumentException("The linear function cannot be definded with two equal points.");
        // Catches points that lie one above the other, for which the slope would divide by zero.
        if (p1.x == p2.x)
            throw new ArgumentException("The points can't have the same value for the x coordinate.");
        // x may lie outside the two points: (1, 2) and (3, 6) have slope 2, so x = 5 gives 2 + 4 *
        // 2 = 10.
        return p1.y + (x - p1.x) * ((p2.y - p1.y) / (p2.x - p1.x));
    }

    public static float FindLineValue(float x1, float y1, float x2, float y2, float x) =>
        FindLineValue(new(x1, y1), new(x2, y2), x);
}
