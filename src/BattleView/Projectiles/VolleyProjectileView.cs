using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A projectile of a spell. It grows at the start and floats above the ground.</summary>
public sealed class VolleyProjectileView : ProjectileView
{
    [Authored] private float height = 0.5f;
    [Authored] private float animationDuration = 0.5f;

    private float animationTimer;

    public override void Deactivate()
    {
        if (((Spell.SpellProjectile)Projectile).HitCreepCount > 0)
            PoolingData.SetTrigger(ViewEventType.TargetReached.ToHashLookup());
        base.Deactivate();
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        Transform.Forward = Projectile.TargetPosition.ToWorldPosition(0) - Projectile.Position.ToWorldPosition(0);
        animationTimer = 0;
        Transform.LocalScale = Vector3.Zero;
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        Transform.LocalScale = Vector3.One * Scalar.Clamp01(animationTimer / animationDuration);
        animationTimer += dT;
    }

    protected override void SyncPosition() => Transform.Position = Projectile.InterpolatedPosition() + Vector3.Up * height;
}
