using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Puts a battle into a state in which every card finds something to do, and casts one: past hand, mana and timeline, so only
/// for battles without a peer.
/// </summary>
public sealed class Skirmish(BattleSimulator simulator, CreepOwner caster)
{
    /// <summary>Seen from the caster: x grows towards the enemy, 0 is the middle lane. Cards aim at the first two.</summary>
    private static readonly (UnitType Type, bool IsOwn, float X, int Lane)[] Units =
    [
        (UnitType.Brute, true, -1.2f, 0), (UnitType.ShieldBearer, false, 1.2f, 0), (UnitType.SkeletonSwordsman, true, -1.6f, 0),
        (UnitType.Melee, false, 2.1f, 0), (UnitType.Ranged, true, -3.4f, 0), (UnitType.Ranged, false, 3.4f, 0),
        (UnitType.Treant, false, -3, 1), (UnitType.Brute, false, -2.2f, -1),
    ];

    private List<Creep> units = [];
    private Creep? aimedAt;

    private BattleLogicController Battle => simulator.Controller;

    /// <summary>No unit and no spell is left.</summary>
    public void Clear()
    {
        using var current = CurrentBattle.Enter(simulator);
        Battle.AllSpells.ToList().ForEach(spell => spell.Deactivate());
        Battle.AllCreeps.Where(creep => creep is Minion).ToList().ForEach(Fell);
    }

    /// <summary>Wounded units of both sides, and one of the caster's that falls at once.</summary>
    public void Muster()
    {
        using var current = CurrentBattle.Enter(simulator);
        units = [.. Units.Select(unit => Place(unit.Type, unit.IsOwn, unit.X, unit.Lane))];
        Fell(Place(UnitType.Melee, true, 0, 0));
    }

    public Creep TargetOf(SpellType card) =>
        units[SpellTypeUtil.SpellSettings(card)!.Targets.HasFlag(SettingsTargets.Enemy) ? 1 : 0];

    /// <summary>None when the card cannot be cast.</summary>
    public Spell? Cast(SpellType card)
    {
        using var current = CurrentBattle.Enter(simulator);
        aimedAt = TargetOf(card);
        var spell = SpellTypeUtil.SpellSettings(card)!.CreateSpell()!;
        return Battle.CastSpell(spell, aimedAt.Position, caster, null) ? spell : null;
    }

    public void FellTarget()
    {
        using var current = CurrentBattle.Enter(simulator);
        if (aimedAt is { IsActive: true })
            Fell(aimedAt);
    }

    private void Fell(Creep creep) => creep.Kill(Battle.GetWizard(CreepOwnerUtil.GetOpposite(creep.Owner)));

    private Creep Place(UnitType type, bool isOwn, float x, int lane)
    {
        var position = new NVector2(caster == CreepOwner.LeftPlayer ? x : -x, Battle.AllLanes[lane + 1]);
        var creep = Battle.SpawnCreep(type, isOwn ? caster : CreepOwnerUtil.GetOpposite(caster), position)!;
        creep.MaxHealth *= 4;
        creep.CurrentHealthPercent = 0.8f;
        return creep;
    }
}
