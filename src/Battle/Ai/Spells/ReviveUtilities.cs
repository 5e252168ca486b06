/*
 * Scores the two cards that give health back: a healing wave for living units and a resurrection
 * for fallen ones. Each score is a product of brackets of the form Param1 + Param2 * factor, so a
 * bracket that comes to zero wipes out the whole score. The factors are worked out first from sums
 * over units or groups, with mana value as the common measure of what the health is worth. The
 * matching settings block must be present, as it is read without a null check.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

// How good it is to heal units or to bring them back.

public static class HealingWaveUtility
{
    public static NFloat CalculateScore(
        List<Creep> myCreepsInLane, List<Creep> enemyCreepsInLane, List<CreepGroup> myCreepGroupsInLane,
        List<Creep> allMyCreeps, List<CreepGroup> allMyCreepGroups, CardInfo card, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.HealingWave!;
        var missingAll = CreepsMissingHealth(allMyCreeps);
        // The lane's share of the health missing everywhere: 30 of 120 gives 0.25. The condition
        // avoids dividing by zero when nobody is hurt.
        var healing = missingAll > NFloat.Zero ? CreepsMissingHealth(myCreepsInLane) / missingAll : NFloat.Zero;
        var laneValue = ManaRoiCreepGroupHealthFactor(myCreepGroupsInLane);
        NFloat fraction = CreepsMissingHealthFactor(myCreepsInLane) > s.HealingFractionTrashholdFactor ? 1 : 0;
        var battle = BattleOnLaneFactor(myCreepsInLane, enemyCreepsInLane);
        // A lane worth less than the card counts as nothing. At cost 3, a lane value of 4 out of 8
        // gives 0.5; at cost 5 it gives zero.
        var roi = card.ManaCost > laneValue || missingAll == NFloat.Zero
            ? NFloat.Zero : laneValue / ManaRoiCreepGroupHealthFactor(allMyCreepGroups);
        return s.GeneralParam * (s.HealingParam1 + s.HealingParam2 * healing) * (s.ManaRoiParam1 + s.ManaRoiParam2 * roi)
            * (s.BattleGoingOnParam1 + s.BattleGoingOnParam2 * battle)
            * (s.HealingFractionParam1 + s.HealingFractionParam2 * fraction);
    }

    public static NFloat CreepsMissingHealth(List<Creep> creeps)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
            sum += UtilThink.CreepMissingHealth(creeps[i]);
        return sum;
    }

    /// <summary>A sum of shares: it grows with the number of the wounded.</summary>
    public static NFloat CreepsMissingHealthFactor(List<Creep> creeps)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
            sum += UtilThink.CreepMissingHealthFraction(creeps[i]);
        return sum;
    }

    /// <summary>The mana that lies in the missing health. Skeletons don't count.</summary>
    public static NFloat ManaRoiCreepGroupHealthFactor(List<CreepGroup> creepGroups)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < creepGroups.Count; i++)
        {
            // The type is read from the first unit, so a group must not be empty. A group of power
            // 6 that lacks half its health adds 3.
            if (creepGroups[i].Creeps[0].Type != UnitType.SkeletonSwordsman)
                sum += UtilThink.CreepGroupPowerLevel(creepGroups[i]) * UtilThink.CreepGroupMissingHealthFraction(creepGroups[i]);
        }
        return sum;
    }
}

public static class ResurrectionUtility
{
    public static NFloat CalculateScore(
        int manaCost, LevelInfo cardLevel, List<Creep> myPotentialyRevivedCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.Resurrection!;
        var health = s.healthBaseFactor + s.healthIncreaseByLevelFactor * cardLevel.Level;
        var value = GetManaRoi(myPotentialyRevivedCreeps, health);
        // Below the mana cost the factor is zero, then it climbs to 1. With cost 4 and
        // manaRoiFactor 2, a value of 3 gives 0, 4 gives 0.5 and 8 gives 1.
        var roi = value >= manaCost ? MathNFloat.Min(NFloat.One, value / (s.manaRoiFactor * manaCost)) : NFloat.Zero;
        return s.GeneralParam * (s.ManaRoiParam1 + s.ManaRoiParam2 * roi);
    }

    /// <summary>A unit that comes back with more than its full health is worth more than before.</summary>
    public static NFloat GetManaRoi(List<Creep> creeps, NFloat healthResorected)
    {
        // The Max keeps a partly restored unit at its plain power. With 150 health restored, a
        // unit of maximum 100 counts 1.5 times and one of maximum 300 counts once.
        var sum = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
            sum += UtilThink.CreepPowerLevel(creeps[i]) * MathNFloat.Max(NFloat.One, healthResorected / creeps[i].MaxHealth);
        return sum;
    }
}
