namespace Gloamcraft.Base;

public static class FloatExtensions
{
    /// <summary>Equal, or less than 0.0001 apart.</summary>
    public static bool Approximately(this float value, float otherValue) => MathUtil.Approximately(value, otherValue);
}
