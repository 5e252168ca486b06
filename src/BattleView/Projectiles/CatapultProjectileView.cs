using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Flies in an arc that is as long as the shooter's full range, so it hits a nearer target while it is still in the air.
/// </summary>
public sealed class CatapultProjectileView : ProjectileView
{
    [Authored] private float MaxY;

    /// <summary>Added to the shooter's range.</summary>
    [Authored] private float DistanceOffset;

    /// <summary>The offset from the projectile's start in the simulation to the exit point.</summary>
    private Vector3 offset;

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        offset = ExitPoint - Projectile.InterpolatedPosition() ?? Vector3.Zero;
        SyncPosition();
    }

    protected override void SyncPosition()
    {
        // A spell can use this view for its own projectile. That projectile has no shooter and no range, so it flies without an
        // arc.
        var part = Projectile is MinionProjectile { ParentCreep: { } shooter } shot
            ? Scalar.Clamp01(MathF.Abs(shot.TotalDistanceTravelInterpolated / ((float)shooter.AttackRange + DistanceOffset)))
            : 0;
        var position = Projectile.InterpolatedPosition() + offset + Vector3.Up * (EasingFunctions.BallisticCurve(part) * MaxY);
        Transform.Position = position with { x = StopAtVictim(position.x) };
    }
}
