/*
 * Adds a fixed attack bonus to allied ranged units, buildings excepted, each time PrepareForAction
 * runs, and records who received it.
 */
namespace Gloamcraft.Battle;

/// <summary>Strengthens the other ranged units of its side.</summary>
public partial class ArcherLeaderMinion : Minion
{
    [Streamed] public List<Creep> AffectedCreeps = new();

    public override bool WouldAffect(Creep creep, CreepOwner owner, Lane lane) =>
        creep.Owner == owner && creep.IsRanged && !creep.IsBuilding;

    public override void PrepareForAction()
    {
        base.PrepareForAction();
        AffectedCreeps.Clear();
        var increase = StatModifier.AbsoluteIncrease(GetStat(LevelUpDiffKey.BonusRangedAttack));
        var creeps = controller!.AllCreeps;
        for (var i = 0; i < creeps.Count; i++)
        {
            var creep = creeps[i];
            // Only this very unit is left out, so two leaders that count as ranged strengthen each
            // other, and their bonuses add up on the others.
            if (creep == this || !WouldAffect(creep, Owner, Lane!))
                continue;
            creep.ModifyAttackDamage(increase);
            AffectedCreeps.Add(creep);
        }
    }
}
