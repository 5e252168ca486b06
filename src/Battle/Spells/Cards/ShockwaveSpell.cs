/*
 * Sends one projectile along the line from the wizard through the cast position. OnFirstAct
 * creates it, MoveProjectile checks for the wall before each step, and OnProjectileHit damages and
 * stuns the creep that was hit. The spell ends when the projectile arrives.
 */
namespace Gloamcraft.Battle;

/// <summary>
/// A wave that starts behind the wizard and moves to the far end of the field. It damages and stuns the units that it passes.
/// </summary>
public partial class ShockwaveSpell : Spell<ShockwaveSpellSettings>
{
    private static readonly NFloat Reach = 30;

    /// <summary>The duration of the stun for each hit.</summary>
    [Streamed] public List<Spell> HitCreeps = new();

    [Streamed] public SpellProjectile? ShockwaveProjectile;
    private WallProbe wall;

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        var direction = (CastPosition - MyWizardPosition).normalized;
        // The wave starts one unit behind the wizard, so its end point lies 29 units in front of
        // him, not 30.
        var start = MyWizardPosition - direction * NFloat.One;
        ShockwaveProjectile = CreateProjectile(start, start + direction * Reach, null);
    }

    /// <summary>
    /// Uses the same line test as Reaches and also leaves out creeps that are immune to the owner's
    /// spells.
    /// </summary>
    protected override void RecalculateTargets(List<Creep> list) => controller!.FindAllCreeps(
        TargetMask, creep => !creep.IsSpellImmuneForSide(Owner) && Reaches(creep, new Stand(creep)), list);

    protected override bool Reaches(Creep creep, in Stand stand) =>
        stand.IsInLine(MyWizardPosition, CastPosition - MyWizardPosition, Settings.ProjectileRadius);

    public override NVector2 MoveProjectile(SpellProjectile projectile, NFloat dT)
    {
        wall.Look(this, projectile, Settings.HitTheWallDistance, Settings.FadeOutTime);
        return base.MoveProjectile(projectile, dT);
    }

    public override void OnProjectileHit(SpellProjectile projectile, Creep creep)
    {
        base.OnProjectileHit(projectile, creep);
        DealPrimaryDamage(creep);
        // StunCreep can return null, and only stuns that were really created are recorded.
        if (StunSpell.StunCreep(creep, Settings.FanOutStunDuration, this) is { } stun)
            HitCreeps.Add(stun);
    }

    public override void OnProjectileArrived(SpellProjectile projectile)
    {
        base.OnProjectileArrived(projectile);
        Deactivate();
    }
}

public partial class ShockwaveSpellSettings : SpellSettings<ShockwaveSpell>, IUseRectangleCastTemplate
{
    private static readonly NFloat RayLength = 20;

    public float HitTheWallDistance = 2;
    public float FadeOutTime = 0.2f;

    public Rectangle2D RectanglePosition(Spell spell) => Rectangle2D.WizardToCastPositionRay(spell, ProjectileRadius, RayLength);
}
