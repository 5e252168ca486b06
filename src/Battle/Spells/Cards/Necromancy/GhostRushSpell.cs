namespace Gloamcraft.Battle;

/// <summary>The target moves forward quickly as a ghost and damages everyone in its path.</summary>
public partial class GhostRushSpell : Spell<GhostRushSpellSettings>
{
    public bool IsInGhostForm => HasActiveProjectile;

    protected override void OnPreparationEnded()
    {
        if (SingleTarget is { } target)
            CreateProjectile(target.Position, Settings.GetProjectileEndPosition(target), null);
        else
            Deactivate();
    }

    protected override void OnEveryAct(NFloat dT)
    {
        if (Projectile is { } ghost)
            PlaceTargetAt(ghost);
    }

    public override NVector2 MoveProjectile(SpellProjectile projectile, NFloat dT)
    {
        if (Settings.TravelDuration <= NFloat.Zero)
            return projectile.TargetPosition;
        var progress = projectile.TimeSinceInitialization / Settings.TravelDuration;
        if (progress >= NFloat.One)
            return projectile.TargetPosition;
        return NVector2.Lerp(
            projectile.StartPosition, projectile.TargetPosition,
            MathNFloat.Min(EasingFunctionsNFloat.EaseOutQuadratic(progress), NFloat.One));
    }

    public override void OnProjectileHit(SpellProjectile projectile, Creep creep)
    {
        base.OnProjectileHit(projectile, creep);
        DealPrimaryDamage(creep);
    }

    public override void OnProjectileArrived(SpellProjectile projectile)
    {
        base.OnProjectileArrived(projectile);
        PlaceTargetAt(projectile);
        Deactivate();
    }

    private void PlaceTargetAt(SpellProjectile ghost)
    {
        if (SingleTarget is { } target)
            target.Position = ghost.Position;
    }
}

public partial class GhostRushSpellSettings : SpellSettings<GhostRushSpell>, IUseRectangleCastTemplate
{
    public float travelDistance;

    /// <summary>In seconds.</summary>
    public float travelDuration = 0.6f;

    public NFloat TravelDistance => travelDistance;
    public NFloat TravelDuration => travelDuration;

    public NVector2 GetProjectileEndPosition(Creep startTarget) =>
        startTarget.Position + CreepOwnerUtil.BattlefieldForward(startTarget.Owner) * TravelDistance;

    public Rectangle2D RectanglePosition(Spell spell) => spell.SingleTarget is { } target
        ? Rectangle2D.RectangleFromTo(target.Position, GetProjectileEndPosition(target), ProjectileRadius, spell.Owner)
        : default;
}
