/*
 * Weighs a heal for one lane against the needs of the bot's whole army. The lane's units and
 * groups supply the health to be restored, and the units and groups of all lanes supply the totals
 * it is compared with. HealingWaveUtility turns these into four weighted factors: share of missing
 * health, mana value, fighting in the lane, and whether the wounds are serious enough. By default
 * a lane without missing health scores 0.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

/// <summary>Returns one play for each of the bot's units in the lane, all with the same score.</summary>
public static class HealingWaveSpellThink
{
    [Weighs(SpellType.HealingWave)]
    internal static List<AIIdeaResponse> Think(CardInLane at) =>
        Think(at.Card, at.Own, at.Enemy, at.OwnGroups, at.AllOwn, at.AllOwnGroups, at.Settings);

    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> myCreepsInLane, List<Creep> enemyCreepsInLane, List<CreepGroup> myCreepGroupsInLane,
        List<Creep> allMyCreeps, List<CreepGroup> allMyCreepGroups, BrainMechanicsSettings aiSettings)
    {
        if (myCreepsInLane.Count == 0)
            return [];
        // Computed once, before the plays are built, because nothing in it depends on which unit
        // is the target.
        var score = HealingWaveUtility.CalculateScore(
            myCreepsInLane, enemyCreepsInLane, myCreepGroupsInLane, allMyCreeps, allMyCreepGroups, card, aiSettings);
        return myCreepsInLane.ConvertAll(creep => new AIIdeaResponse(card, creep.Position, creep.Lane, score));
    }
}

public static class HealingWaveUtility
{
    public static NFloat CalculateScore(
        List<Creep> myCreepsInLane, List<Creep> enemyCreepsInLane, List<CreepGroup> myCreepGroupsInLane,
        List<Creep> allMyCreeps, List<CreepGroup> allMyCreepGroups, CardInfo card, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.HealingWave!;
        var missingAll = CreepsMissingHealth(allMyCreeps);
        // This lane's share of all missing health: 300 of 1200 gives 0.25. The check avoids
        // dividing by zero when nobody is hurt.
        var healing = missingAll > NFloat.Zero ? CreepsMissingHealth(myCreepsInLane) / missingAll : NFloat.Zero;
        var laneValue = ManaRoiCreepGroupHealthFactor(myCreepGroupsInLane);
        // Compares a sum of shares, not an average: two units missing 0.3 each reach 0.6 and pass
        // the default 0.5, while one unit missing exactly 0.5 does not.
        NFloat fraction = CreepsMissingHealthFactor(myCreepsInLane) > s.HealingFractionTrashholdFactor ? 1 : 0;
        var battle = BattleOnLaneFactor(myCreepsInLane, enemyCreepsInLane);
        var roi = NFloat.Zero;
        // If the lane's missing health is worth less than the card costs, roi stays 0. By default
        // that leaves a tenth of the score rather than none.
        if (card.ManaCost <= laneValue && missingAll != NFloat.Zero)
        {
            var valueOfAll = ManaRoiCreepGroupHealthFactor(allMyCreepGroups);
            // Bots do not play a free card if only skeletons are hurt. Recorded battles depend on this.
            if (valueOfAll == NFloat.Zero)
                return NFloat.Zero;
            // A lane value of 6 out of 24 gives 0.25, which the default weights turn into 0.1 +
            // 0.9 * 0.25 = 0.325.
            roi = laneValue / valueOfAll;
        }
        return s.GeneralParam * (s.HealingParam1 + s.HealingParam2 * healing) * (s.ManaRoiParam1 + s.ManaRoiParam2 * roi)
            * (s.BattleGoingOnParam1 + s.BattleGoingOnParam2 * battle)
            * (s.HealingFractionParam1 + s.HealingFractionParam2 * fraction);
    }

    /// <summary>
    /// Adds absolute health, so large units weigh more than small ones; CreepsMissingHealthFactor
    /// treats them alike. An empty list gives 0.
    /// </summary>
    public static NFloat CreepsMissingHealth(List<Creep> creeps)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
            sum += UtilThink.CreepMissingHealth(creeps[i]);
        return sum;
    }

    /// <summary>Adds up the missing health shares, so the result grows with the number of wounded units.</summary>
    public static NFloat CreepsMissingHealthFactor(List<Creep> creeps)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
            sum += UtilThink.CreepMissingHealthFraction(creeps[i]);
        return sum;
    }

    /// <summary>The mana value of the missing health. Skeletons do not count.</summary>
    public static NFloat ManaRoiCreepGroupHealthFactor(List<CreepGroup> creepGroups)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < creepGroups.Count; i++)
        {
            // The first unit decides the type of the whole group, so a group must not be empty:
            // the index would throw.
            if (creepGroups[i].Creeps[0].Type != UnitType.SkeletonSwordsman)
                sum += UtilThink.CreepGroupPowerLevel(creepGroups[i]) * UtilThink.CreepGroupMissingHealthFraction(creepGroups[i]);
        }
        return sum;
    }
}

public partial class HealingWaveBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat ManaRoiParam1 = 0.1f, ManaRoiParam2 = 0.9f;
    public NFloat HealingParam1 = 0, HealingParam2 = 1;
    public NFloat HealingFractionParam1 = 0, HealingFractionParam2 = 1;
    public NFloat BattleGoingOnParam1 = 0.4f, BattleGoingOnParam2 = 0.6f;
    /// <summary>
    /// Raising this makes bots hold the card until more units are wounded, or the wounds are
    /// deeper.
    /// </summary>
    public NFloat HealingFractionTrashholdFactor = 0.5f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 40)] public HealingWaveBrainSettings? HealingWave;
}
