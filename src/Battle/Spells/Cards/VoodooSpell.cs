namespace Gloamcraft.Battle;

/// <summary>
/// Damages the enemy wizard in proportion to the target's attack damage, once at the cast and again with each of the target's
/// attacks.
/// </summary>
public partial class VoodooSpell : Spell<VoodooSpellSettings>
{
    protected override void OnFirstAct() => HurtWizard(PrimaryAbsoluteDamage);

    public override void OnBasicAttackApplied(Creep attacker, Creep target, NFloat damage)
    {
        base.OnBasicAttackApplied(attacker, target, damage);
        HurtWizard(PrimaryPercentageDamage);
    }

    private void HurtWizard(NFloat factor)
    {
        if (SingleTarget is { } target)
            controller!.GetWizard(CreepOwnerUtil.GetOpposite(Owner))?.TakeDamage(this, target.AttackDamage * factor, null);
    }
}

public partial class VoodooSpellSettings : SpellSettings<VoodooSpell>;
