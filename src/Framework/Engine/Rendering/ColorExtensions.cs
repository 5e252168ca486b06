namespace Gloamcraft.Framework;

public static class ColorExtensions
{
    /// <summary>Limits each channel to the range between the two colours. Either of them may have the larger value.</summary>
    public static Color Clamp(this Color color, Color minimum, Color maximum) => new(
        MathUtil.Clamp(color.r, minimum.r, maximum.r), MathUtil.Clamp(color.g, minimum.g, maximum.g),
        MathUtil.Clamp(color.b, minimum.b, maximum.b), MathUtil.Clamp(color.a, minimum.a, maximum.a));
}
