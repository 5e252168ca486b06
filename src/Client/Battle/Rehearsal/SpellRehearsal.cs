using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Prepares a battle so that a card has a useful effect, and casts the card. It bypasses the hand, the mana and the timeline,
/// so it must not be used in a battle with another peer.
/// </summary>
public sealed class SpellRehearsal(
    BattleSimulator simulator, CreepOwner caster, params IReadOnlyList<SpellRehearsal.Fighter> fighters)
{
    private List<Creep> units = [];
    private Creep? aimedAt;

    /// <summary>The target of the last card, if it is still alive.</summary>
    public Creep? Target => aimedAt is { IsActive: true } ? aimedAt : null;

    private BattleLogicController Battle => simulator.Controller;

    /// <summary>Removes all units and spells.</summary>
    public void Clear()
    {
        using var current = CurrentBattle.Enter(simulator);
        Battle.AllSpells.ToList().ForEach(spell => spell.Deactivate());
        Battle.AllCreeps.Where(creep => creep is Minion).ToList().ForEach(KillUnit);
    }

    /// <summary>Places all units. They are wounded, and some of them are killed immediately.</summary>
    public void PlaceUnits()
    {
        using var current = CurrentBattle.Enter(simulator);
        units = [.. fighters.Select(Place)];
        foreach (var (creep, fighter) in units.Zip(fighters))
        {
            if (fighter.Falls)
                KillUnit(creep);
        }
    }

    /// <summary>Returns the first unit of the side that the card affects.</summary>
    public Creep TargetOf(SpellType card)
    {
        var isForEnemies = SpellTypeUtil.SpellSettings(card)!.Targets.HasFlag(SettingsTargets.Enemy);
        return units.Find(unit => unit.Owner == caster != isForEnemies) ?? units[0];
    }

    /// <summary>Returns null if the card cannot be cast.</summary>
    public Spell? Cast(SpellType card)
    {
        using var current = CurrentBattle.Enter(simulator);
        aimedAt = TargetOf(card);
        var spell = SpellTypeUtil.SpellSettings(card)!.CreateSpell()!;
        return Battle.CastSpell(spell, aimedAt.Position, caster, null) ? spell : null;
    }

    public void KillTarget()
    {
        using var current = CurrentBattle.Enter(simulator);
        if (Target is { } target)
            KillUnit(target);
    }

    private void KillUnit(Creep creep) => creep.Kill(Battle.GetWizard(CreepOwnerUtil.GetOpposite(creep.Owner)));

    private Creep Place(Fighter fighter)
    {
        var x = caster == CreepOwner.LeftPlayer ? fighter.X : -fighter.X;
        var side = fighter.IsOwn ? caster : CreepOwnerUtil.GetOpposite(caster);
        var creep = Battle.SpawnCreep(fighter.Type, side, new NVector2(x, Battle.AllLanes[fighter.Lane + 1]))!;
        creep.MaxHealth *= fighter.IsWeak ? 0.7f : 4;
        creep.CurrentHealthPercent = 0.8f;
        return creep;
    }

    /// <summary>The position is relative to the caster: x increases towards the enemy, and lane 0 is the middle lane.</summary>
    public readonly record struct Fighter(
        UnitType Type, bool IsOwn, float X, int Lane = 0, bool Falls = false, bool IsWeak = false);
}
