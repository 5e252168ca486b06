namespace Gloamcraft.BattleView;

/// <summary>Swells and shrinks once for each call of <see cref="DoEffect"/>.</summary>
public sealed class DamageGlowController : Component
{
    [Authored] private Vector3 startScale;
    [Authored] private Vector3 endScale;

    /// <summary>Of the way there and back.</summary>
    [Authored] private float animationDuration = 0.3f;

    /// <summary>1 at the peak, 2 at the end; null at rest.</summary>
    private float? progress;

    /// <summary>A pulse that shrinks grows again from the size it has.</summary>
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
