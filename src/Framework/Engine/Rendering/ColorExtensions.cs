namespace Gloamcraft.Framework;

public static class ColorExtensions
{
    /// <summary>Each channel between those of the two colours, whichever is the larger.</summary>
    public static Color Clamp(this Color color, Color minimum, Color maximum) => new(
        MathUtil.Clamp(color.r, minimum.r, maximum.r), MathUtil.Clamp(color.g, minimum.g, maximum.g),
        MathUtil.Clamp(color.b, minimum.b, maximum.b), MathUtil.Clamp(color.a, minimum.a, maximum.a));
}
