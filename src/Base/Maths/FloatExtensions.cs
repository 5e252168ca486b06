namespace Gloamcraft.Base;

public static class FloatExtensions
{
    /// <summary>Returns whether the difference is less than 0.0001.</summary>
    public static bool Approximately(this float value, float otherValue) => MathUtil.Approximately(value, otherValue);
}
