namespace Gloamcraft.Battle;

/// <summary>The strength of its target hurts the enemy wizard, at once and with every blow.</summary>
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
