namespace Gloamcraft.Client;

/// <summary>An arrow that moves up and down above a unit.</summary>
public sealed class TutorialArrow : NGroup
{
    [Authored] public TargetableBattleView? TargetableView;

    /// <summary>The arrow fades in or out until it matches this value.</summary>
    [Authored] public bool IsActive;

    [Authored] private float fadeDuration = 0.4f, duration = 1f;

    /// <summary>The height above the unit's head in world units.</summary>
    [Authored] private float offset = 0.2f;

    /// <summary>The height in pixels over one loop of the animation.</summary>
    [Authored] private AnimationCurve animationCurve;

    public float CurrentAnimationValue => animationCurve.Evaluate((float)(Clock.SceneTime / duration % 1));

    protected override void EngineUpdate()
    {
        Alpha = Scalar.Clamp01(Alpha + (IsActive ? 1 : -1) * Clock.FrameTime / fadeDuration);
        if (!IsGloballyVisibleAndNotTransparent || !TargetableView.Alive() || BattleCameraController.Camera3D == null)
            return;
        var above = BattleTutorial.ToScreenSpace(TargetableView, offset);
        MoveTo(above.x - Width / 2, above.y - CurrentAnimationValue - Height);
    }
}
