namespace Gloamcraft.Client;

/// <summary>The arrow that says that a value is about to grow.</summary>
internal static class UpgradeArrow
{
    private const float Period = 2f;

    /// <summary>Again and again it slides in from the left, brightest half way.</summary>
    public static void Loop(NComponent arrow) => arrow.Loop01(
        t =>
        {
            arrow.Alpha = 4f * t * (1f - t);
            arrow.X = (t - 1f) * arrow.Width / 2f;
        },
        Period);
}
