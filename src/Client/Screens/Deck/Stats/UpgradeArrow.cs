namespace Gloamcraft.Client;

/// <summary>The arrow that marks a value that is about to increase.</summary>
internal static class UpgradeArrow
{
    private const float Period = 2f;

    /// <summary>The arrow repeatedly moves in from the left and is brightest half way.</summary>
    public static void Loop(NComponent arrow) => arrow.Loop01(
        t =>
        {
            arrow.Alpha = 4f * t * (1f - t);
            arrow.X = (t - 1f) * arrow.Width / 2f;
        },
        Period);
}
