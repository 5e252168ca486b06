/*
 * Reads times from the first and last key, which requires keys sorted by time; a null or empty
 * curve gives 0.
 */
namespace Gloamcraft.Base;

public static class AnimationCurveExtensions
{
    public static float StartTime(this AnimationCurve? curve) => curve is { Keys.Length: > 0 } ? curve.Keys[0].Time : 0f;

    public static float EndTime(this AnimationCurve? curve) => curve is { Keys.Length: > 0 } ? curve.Keys[^1].Time : 0f;

    public static float Duration(this AnimationCurve? curve) => curve.EndTime() - curve.StartTime();
}
