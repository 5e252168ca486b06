using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A ball that the wizard throws in an arc. The view itself moves to the point of impact only at the end.</summary>
public sealed class FireballSpellView : SpellView
{
    private const float PeakPerDistance = 0.25f;
    private const float HeightAtImpact = 0.2f;
    private static readonly Quaternion ForwardToRight = Quaternion.FromTo(Vector3.Forward, Vector3.Right);

    [Authored(Required = true)] private Transform projectileTransform = null!;

    private float peak;
    private Vector3 previousPosition, startViewPosition;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type == ViewEventType.ProjectileFired)
            AudioSystem.PostEvent("CHAOS_03_START", projectileTransform.SceneObject);
        else if (viewEvent.Type == ViewEventType.ProjectileArrived)
            AudioSystem.PostEvent("CHAOS_03_EFFECT", projectileTransform.SceneObject);
    }

    public override void Deactivate()
    {
        previousPosition = spell.SingleTarget?.Position.ToWorldPosition(0) ?? previousPosition with { y = 0 };
        base.Deactivate();
        // The ball is a child of the view and must keep its position when the view moves.
        var ball = projectileTransform.Position;
        Transform.Position = previousPosition;
        projectileTransform.Position = ball;
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        if (spell.Projectile is not { } projectile)
            return;
        if (ViewController!.GetWizard(projectile.Owner).ProjectileExitPoint.OrNull() is { } hand)
        {
            startViewPosition = hand.Transform.Position;
            peak = Vector3.Distance(projectile.TargetPosition.ToWorldPosition(0), startViewPosition) * PeakPerDistance;
        }

        previousPosition = projectile.Position.ToWorldPosition(0);
    }

    protected override void SyncPosition()
    {
        if (spell.Projectile is not { } projectile)
            return;
        var progress = projectile.InterpolatedProgress();
        var position = Vector3.LerpUnclamped(startViewPosition, projectile.TargetPosition.ToWorldPosition(0), progress);
        position.y = peak * EasingFunctions.BallisticCurve(progress) + HeightAtImpact + (1 - progress) * startViewPosition.y;
        projectileTransform.Position = position;
        if (position == previousPosition)
            return;
        var step = position - previousPosition;
        projectileTransform.Rotation = Quaternion.Look(step, ForwardToRight * step) * ForwardToRight;
        previousPosition = position;
    }
}
