/*
 * Derives the screen's shape from its current size; ratios up to about 1.5 are small, such as 1024
 * / 768 = 1.33.
 */
namespace Gloamcraft.Framework;

public static class NScreen
{
    private const float SmallAspectRatio = 1.5f;

    public static float AspectRatio => (float)Screen.Width / Screen.Height;

    public static bool IsSmallAspectRatio => MathUtil.LessOrApproximatelyEqual(AspectRatio, SmallAspectRatio);

    /// <summary>In pixels.</summary>
    public static Vector2 Size => new(Screen.Width, Screen.Height);
}
