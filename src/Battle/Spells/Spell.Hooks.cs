namespace Gloamcraft.Battle;

/// <summary>The operations that concrete spells override, in the order of their slots.</summary>
public partial class Spell
{
    [Shell]
    protected virtual void OnTargetAdded(Creep creep)
    {
    }

    [Shell]
    protected virtual void OnTargetExit(Creep creep)
    {
    }

    [Shell]
    public virtual void OnCreepDied(Creep creep)
    {
    }

    [Shell]
    public virtual void StunTargets()
    {
    }

    [Shell]
    public virtual void FanOutCreeps()
    {
    }

    [Shell]
    protected virtual void RecalculateTargets(List<Creep> list)
    {
    }

    protected virtual void ApplyPreparation(Creep creep)
    {
    }

    /// <summary>A card of either side was paid and played.</summary>
    public virtual void OnCardPlayed(CardInfo card)
    {
    }

    protected virtual void OnModify(Creep creep)
    {
    }

    [Shell]
    public virtual void DispellCreep(Creep creep)
    {
    }

    /// <summary>The action that this spell dictates to a creep, if any.</summary>
    public virtual CreepAction? TryGetAction(Creep creep) => null;

    [Shell]
    public virtual bool CanBeCasted => true;

    public virtual string? CustomFailMessage => null;

    [Shell]
    public virtual void ApplyPrimaryDamageSettings()
    {
    }

    [Shell]
    public virtual NFloat CalculatePrimaryDamageToCreep(Creep creep) => NFloat.Zero;

    [Shell]
    public virtual void OnProjectileHit(SpellProjectile projectile, Creep creep)
    {
    }

    public virtual NVector2 MoveProjectile(SpellProjectile projectile, NFloat dT) =>
        MoveProjectile(projectile, dT, Settings!.ProjectileSpeed);

    [Shell]
    public virtual NVector2 MoveProjectile(SpellProjectile projectile, NFloat dT, NFloat speed) => projectile.Position;

    [Shell]
    public virtual void OnProjectileArrived(SpellProjectile projectile)
    {
    }

    /// <summary>The card that takes the place of the wizard's next draw, if any.</summary>
    public virtual CardInfo? NextCustomCard(WizardPlayer wizard) => null;

    public virtual int NumOfTimesCasted(WizardPlayer wizard) => wizard.NumOfTimesSpellCasted(SpellType);
}
