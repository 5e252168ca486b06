/*
 * When the duration ends, the target damages nearby creeps of the opposite side in proportion to
 * its own health, then dies and the spell stops.
 */
namespace Gloamcraft.Battle;

/// <summary>At the end of the spell the target dies and damages the enemies around it.</summary>
public partial class SacrificeSpell : Spell<SacrificeSpellSettings>
{
    protected override void OnDurationEnded()
    {
        if (SingleTarget is { } target)
        {
            var mask = CreepOwnerUtil.ToMask(CreepOwnerUtil.GetOpposite(Owner), false);
            var victims = controller!.FindCreepsInLane(target.Position, Settings.SpellRadius, mask);
            targets.AddRange(victims);
            // Must come before the kill, because the damage is computed from the target's current
            // health: 200 health at a share of 0.5 gives 100.
            DealPrimaryDamage(victims);
            target.Kill(this);
        }
        Deactivate();
    }

    public override NFloat CalculatePrimaryDamageToCreep(Creep creep) =>
        SingleTarget is { } target ? target.CurrentHealth * Settings.PrimaryDamage.PercentDamage : NFloat.Zero;
}

public partial class SacrificeSpellSettings : SpellSettings<SacrificeSpell>;
