namespace Gloamcraft.Client;

/// <summary>An arrow that bobs above a unit.</summary>
public sealed class TutorialArrow : NGroup
{
    [Authored] public TargetableBattleView? TargetableView;

    /// <summary>It fades towards this.</summary>
    [Authored] public bool IsActive;

    [Authored] private float fadeDuration = 0.4f, duration = 1f;

    /// <summary>Above the unit's head, in the world.</summary>
    [Authored] private float offset = 0.2f;

    /// <summary>The height in pixels, over one loop.</summary>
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
