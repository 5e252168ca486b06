using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Flies in an arc as long as the shooter's whole range, so it reaches a nearer target while still in the air.</summary>
public sealed class CatapultProjectileView : ProjectileView
{
    [Authored] private float MaxY;

    /// <summary>Added to the shooter's range.</summary>
    [Authored] private float DistanceOffset;

    /// <summary>From where the simulation starts it to the exit point.</summary>
    private Vector3 offset;

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        offset = ExitPoint - Projectile.InterpolatedPosition() ?? Vector3.Zero;
        SyncPosition();
    }

    protected override void SyncPosition()
    {
        // A spell may borrow the look of this projectile; it then has no shooter and no range to arc over.
        var part = Projectile is MinionProjectile { ParentCreep: { } shooter } shot
            ? Scalar.Clamp01(MathF.Abs(shot.TotalDistanceTravelInterpolated / ((float)shooter.AttackRange + DistanceOffset)))
            : 0;
        var position = Projectile.InterpolatedPosition() + offset + Vector3.Up * (EasingFunctions.BallisticCurve(part) * MaxY);
        Transform.Position = position with { x = StopAtVictim(position.x) };
    }
}
