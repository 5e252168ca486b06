namespace Gloamcraft.BattleView;

/// <summary>Grows and shrinks its object once for each call of <see cref="DoEffect"/>.</summary>
public sealed class DamageGlowController : Component
{
    [Authored] private Vector3 startScale;
    [Authored] private Vector3 endScale;

    /// <summary>The duration of growing and of shrinking, in seconds each.</summary>
    [Authored] private float animationDuration = 0.3f;

    /// <summary>From 0 to 1 while growing, then to 2 while shrinking. Null when no animation is running.</summary>
    private float? progress;

    /// <summary>If the object is just shrinking, it grows again from its current size.</summary>
    public void DoEffect() => progress = Swelling(progress ?? 0);

    protected override void EngineUpdate()
    {
        if ((progress += 2 * Clock.FrameTime / animationDuration) is not { } now)
            return;
        Transform.LocalScale = Vector3.Lerp(startScale, endScale, EasingFunctions.EaseOutQuadratic(Swelling(now)));
        if (now >= 2)
            progress = null;
    }

    private static float Swelling(float progress) => MathF.Min(progress, 2 - progress);
}
