namespace Gloamcraft.Battle;

/// <summary>A beam from the wizard across the whole field. Each kill gives one mana point.</summary>
public partial class NecroticGraspSpell : Spell<NecroticGraspSpellSettings>
{
    [Streamed] private SpellProjectile? projectile;
    private WallProbe wall;

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        var direction = (CastPosition - MyWizardPosition).normalized;
        var start = MyWizardPosition + direction * Settings.StartDistance;
        projectile = CreateProjectile(start, start + direction * controller!.Grid.MaxDistance, null);
    }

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
        // Creeps that were already dead count too.
        if (creep.CurrentHealth <= NFloat.Zero)
            GiveMana(1, Owner);
    }

    public override void OnProjectileArrived(SpellProjectile projectile)
    {
        base.OnProjectileArrived(projectile);
        Deactivate();
    }
}

public partial class NecroticGraspSpellSettings : SpellSettings<NecroticGraspSpell>, IUseRectangleCastTemplate
{
    private static readonly NFloat RayLength = 20;

    /// <summary>The distance from the wizard to the start of the beam.</summary>
    public float StartDistance = 0.8f;

    public float HitTheWallDistance = 3;
    public float FadeOutTime = 0.33f;

    /// <summary>Not used: each kill always gives one point.</summary>
    public int ManaPerKill;

    public Rectangle2D RectanglePosition(Spell spell) =>
        Rectangle2D.WizardToCastPositionRay(spell, ProjectileRadius * 2, RayLength);
}
