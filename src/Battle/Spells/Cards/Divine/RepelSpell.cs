namespace Gloamcraft.Battle;

/// <summary>Throws its target back towards its own side. Units in the way are pushed aside.</summary>
public partial class RepelSpell : Spell<RepelSpellSettings>
{
    private static readonly NFloat Slowdown = 4;

    private SpellProjectile? projectile;
    private NFloat speedMultiplier = 2;

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        if (SingleTarget is not { } target)
        {
            Deactivate();
            return;
        }
        var end = Settings.GetProjectileEndPosition(target);
        projectile = CreateProjectile(target.Position, end, null);
        projectile.Radius = target.PhysicalSize * 3;
        var grid = controller!.Grid;
        if (!grid.IsInGrid(end))
            projectile.TargetLocation = new NVector2(MathNFloat.Sign(end.x) * grid.Width / 2, end.y);
    }

    protected override void OnEveryAct(NFloat dT)
    {
        base.OnEveryAct(dT);
        if (projectile != null && SingleTarget is { } target)
            target.Position = projectile.Position;
    }

    /// <summary>The projectile is faster at the beginning.</summary>
    public override NVector2 MoveProjectile(SpellProjectile projectile, NFloat dT, NFloat speed)
    {
        var position = base.MoveProjectile(projectile, dT, speedMultiplier * speed);
        if (speedMultiplier > NFloat.One)
            speedMultiplier -= Slowdown * dT;
        return position;
    }

    public override void OnProjectileHit(SpellProjectile projectile, Creep creep)
    {
        base.OnProjectileHit(projectile, creep);
        if (SingleTarget is not { } target)
            return;
        if (creep == target)
            Stun(target);
        else
            FanOutCreep(creep, target.Position, false);
    }

    public override void OnProjectileArrived(SpellProjectile projectile)
    {
        base.OnProjectileArrived(projectile);
        if (SingleTarget is { } target)
            Stun(target);
        Deactivate();
    }

    private void Stun(Creep creep) => StunSpell.StunCreep(creep, Settings.FanOutStunDuration, this);
}

public partial class RepelSpellSettings : SpellSettings<RepelSpell>, IUseRectangleCastTemplate
{
    /// <summary>The distance over which the target is thrown.</summary>
    public float Distance = 2;

    public NVector2 GetProjectileEndPosition(Creep startTarget) =>
        startTarget.Position - CreepOwnerUtil.BattlefieldForward(startTarget.Owner) * Distance;

    public Rectangle2D RectanglePosition(Spell spell) => spell.SingleTarget is { } target
        ? Rectangle2D.RectangleFromTo(target.Position, GetProjectileEndPosition(target), ProjectileRadius, spell.Owner)
        : default;
}
