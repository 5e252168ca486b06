/*
 * Each basic attack on an affected creep schedules a heal for the spell's target.
 */
namespace Gloamcraft.Battle;

/// <summary>The target heals by the damage that it deals.</summary>
public partial class VampirismSpell : Spell<VampirismSpellSettings>
{
    public override void OnBasicAttackApplied(Creep attacker, Creep target, NFloat damage)
    {
        if (!AffectedMask.IsSet(target))
            return;
        EventHappened(ViewEventType.DamageUnit, target);
        // The damage is captured per attack, so overlapping delays each heal their own amount.
        // Nothing is healed if the target is gone by then.
        this.Invoke(Settings.HealDelay, () => SingleTarget?.Heal(damage, this));
    }
}

public partial class VampirismSpellSettings : SpellSettings<VampirismSpell>
{
    public float HealDelay;
}
