namespace Gloamcraft.Battle;

/// <summary>Flies from the wizard and pushes aside the units that it hits.</summary>
public partial class HolySpearSpell : Spell<HolySpearSpellSettings>
{
    internal static readonly NFloat Reach = 20;

    private NVector2 Direction => (CastPosition - MyWizardPosition).normalized;

    public override NVector2 ViewPosition => MyWizardPosition + Direction;

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        var start = ViewPosition;
        CreateProjectile(start, start + Direction * Reach, null);
    }

    protected override bool Reaches(Creep creep, in Stand stand)
    {
        var start = ViewPosition;
        return stand.IsInLine(start, CastPosition - start, Settings.ProjectileRadius);
    }

    public override void OnProjectileHit(SpellProjectile projectile, Creep creep)
    {
        base.OnProjectileHit(projectile, creep);
        DealPrimaryDamage(creep);
        FanOutCreep(creep, ViewPosition, false);
    }

    public override void OnProjectileArrived(SpellProjectile projectile)
    {
        base.OnProjectileArrived(projectile);
        Deactivate();
    }
}

public partial class HolySpearSpellSettings : SpellSettings<HolySpearSpell>, IUseRectangleCastTemplate
{
    public Rectangle2D RectanglePosition(Spell spell) =>
        Rectangle2D.WizardToCastPositionRay(spell, ProjectileRadius, HolySpearSpell.Reach);
}
