/*
 * Puts Ignite on the creeps around the single target at each timer tick, searching anew each time
 * so that the area follows the target.
 */
namespace Gloamcraft.Battle;

/// <summary>Sets all creeps around its target on fire.</summary>
public partial class ImmolationSpell : Spell<ImmolationSpellSettings>
{
    /// <summary>
    /// The creep's own size widens the search: a radius of 1 and a size of 0.3 give 1.3.
    /// </summary>
    public List<Creep> Affected(Creep creep) =>
        controller!.FindCreepsInLane(creep.Position, Settings.SpellRadius + creep.Size, AffectedMask);

    protected override void OnTimerTick()
    {
        base.OnTimerTick();
        if (SingleTarget is not { } target)
            return;
        var creeps = Affected(target);
        for (var i = 0; i < creeps.Count; i++)
            IgniteSpell.Ignite(this, creeps[i]);
    }
}

public partial class ImmolationSpellSettings : SpellSettings<ImmolationSpell>;
