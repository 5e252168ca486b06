namespace Gloamcraft.BattleView;

/// <summary>A flame that flies in an arc to each target and then turns around for the next.</summary>
public sealed class DragonsBreathSpellView : BounceSpellView
{
    private const float HeightPerDistance = 0.7f;

    /// <summary>The curve covers the progress of an arc.</summary>
    [Authored] private AnimationCurve height = new();
    [Authored] private float biteAnimationLength = 1;
    [Authored] private float startControlStrength = 0.3f;
    [Authored] private float endControlStrength = 0.1f;

    private Vector3 start, startControl, endControl, end;
    private Vector3 previousPosition, previousTargetPosition, currentForward;
    private float currentHeight;

    private float ArcLength => (float)BounceSpell!.InitialDistance;

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        start = spell.MyWizardPosition.ToWorldPosition(0);
        OnNewTarget();
        previousPosition = Transform.Position;
        previousTargetPosition = end;
        Transform.Forward = (end - start).Normalized;
        currentForward = Transform.Forward;
        Post("CHAOS_16_START");
    }

    protected override void DeadUpdate(float dT)
    {
        base.DeadUpdate(dT);
        Transform.Position = Transform.Position with { y = currentHeight };
        Transform.Forward = currentForward;
    }

    protected override void OnTargetReached()
    {
        base.OnTargetReached();
        if (BounceSpell?.CurrentTarget == null)
            return;
        OnNewTarget();
        Post("CHAOS_16_BITE");
    }

    protected override void UpdatePosition(float dT)
    {
        if (BounceSpell!.CurrentTarget is not { } target || ArcLength == 0)
            return;
        // For a moving target, its next position is predicted from its last movement.
        var targetPosition = target.InterpolatedPosition();
        end = targetPosition + (targetPosition - previousTargetPosition);
        var progress = spell.InterpolatedProgress();
        var onCurve = CubicBezierInterpolation.Interpolate(start, startControl, endControl, end, progress);
        currentHeight = ArcLength * HeightPerDistance * height.Evaluate(progress);
        var position = Vector3.Lerp(onCurve, Vector3.Lerp(start, end, progress), progress) with { y = currentHeight };
        Transform.Position = position;
        Transform.Forward = position == previousPosition
            ? CubicBezierInterpolation.Velocity(start, startControl, endControl, end, progress)
            : (position - previousPosition).Normalized;
        previousPosition = position;
        previousTargetPosition = targetPosition;
    }

    private void OnNewTarget()
    {
        if (BounceSpell!.CurrentTarget is not { } target)
            return;
        Animator!.SetTrigger(VfxPoolingData.ResetId);
        var isFirstArc = spell.Targets.Count == 1;
        var departure =
            isFirstArc ? target.InterpolatedPosition() - spell.MyWizard!.ViewPosition.ToWorldPosition(0) : end - endControl;
        if (!isFirstArc)
            start = end;
        end = target.InterpolatedPosition();
        var distance = Vector3.Distance(start, end);
        Animator.SetFloat(
            "BiteSpeed", distance > 0 ? biteAnimationLength * (float)spell.Settings!.ProjectileSpeed / distance : 1);
        startControl = start + departure.Normalized * (ArcLength * startControlStrength);
        endControl = end + (end - start).Normalized * (ArcLength * endControlStrength);
    }
}
