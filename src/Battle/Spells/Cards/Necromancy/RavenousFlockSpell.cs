/*
 * Damages the creeps near the target in its lane and heals the target by the amount that
 * DealPrimaryDamage returns, so the damage must come first.
 */
namespace Gloamcraft.Battle;

/// <summary>Heals its target with the health that it takes from the creeps around it.</summary>
public partial class RavenousFlockSpell : Spell<RavenousFlockSpellSettings>
{
    private readonly List<Creep> secondaryTargets = new();

    public override void ApplyPrimaryDamageSettings()
    {
        if (SingleTarget is not { } target)
            return;
        RecalculateSecondaryTargets(target);
        target.Heal(DealPrimaryDamage(secondaryTargets), this);
    }

    private void RecalculateSecondaryTargets(Creep target)
    {
        // The old targets must be cached before the list is cleared, or the comparison after the
        // refill would have nothing to compare with.
        var old = CacheOldTargets(secondaryTargets);
        secondaryTargets.Clear();
        controller!.FindCreepsInLane(
            target.Position, SpellRadius, AffectedMask, secondaryTargets, static creep => !creep.spellDamageImmune);
        CompareWithOldTargets(old, secondaryTargets);
    }
}

public partial class RavenousFlockSpellSettings : SpellSettings<RavenousFlockSpell>;
