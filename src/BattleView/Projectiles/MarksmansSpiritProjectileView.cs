namespace Gloamcraft.BattleView;

/// <summary>An arrow that sticks in its target and moves with it.</summary>
public sealed class MarksmansSpiritProjectileView : AnimatedProjectileView
{
    private Vector3? targetDistance;

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        targetDistance = null;
    }

    protected override void DeadUpdate(float dT)
    {
        base.DeadUpdate(dT);
        if (Projectile.TargetCreep == null)
            return;
        var target = GetTargetPosition(0);
        targetDistance ??= (target with { y = 0 }) - Projectile.Position.ToWorldPosition(0);
        Transform.LocalPosition = target - targetDistance.Value;
    }
}
