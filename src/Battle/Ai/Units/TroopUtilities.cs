/*
 * Scores unit cards by looking beyond a single lane, at totals over all lanes, the cards in hand,
 * the mana limit or the number of units. The results are again products of Param1 + Param2 *
 * factor terms. Callers supply the lists per lane and for the whole field, and these must describe
 * the same moment, because lane figures are divided by field figures. Watch the operand types: a
 * division of two ints drops the fraction, while one with an NFloat keeps it.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

// Cards for which units of all lanes count. Some quotients of whole numbers are meant to be 0 or 1 only.

public static class SpawnUnitArcherLeaderUtility
{
    public static NFloat CalculateScore(List<Creep> myCreeps, List<Creep> allMyCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitArcherLeader!;
        // CountRangeUnits returns an NFloat, so this division keeps its fraction: 2 ranged units
        // with a factor of 4 give 0.5, and 4 or more give 1.
        var rangeShare = MathNFloat.Min(NFloat.One, CountRangeUnits(allMyCreeps) / s.OtherRangeUnitsFactor);
        var total = HealthFactor(allMyCreeps);
        // The share of the bot's total unit health that stands in this lane. The test avoids
        // dividing by zero when there are no units.
        var healthShare = total > NFloat.Zero ? HealthFactor(myCreeps) / total : NFloat.Zero;
        return s.GeneralParam * (s.OtherRangeUnitsParam1 + s.OtherRangeUnitsParam2 * rangeShare)
            * (s.OtherCreepsHealthParam1 + s.OtherCreepsHealthParam2 * healthShare);
    }

    public static NFloat CountRangeUnits(List<Creep> creeps) => Ranged(creeps).Count;
}

public static class SpawnUnitArcherTribeUtility
{
    /// <summary>
    /// Both outer lists need three lanes in the same order: the battle average reads indexes 0 to 2
    /// directly, and both sums are divided by 3.
    /// </summary>
    public static NFloat CalculateScore(
        List<List<Creep>> enemyCreepsPerLane, List<List<Creep>> myCreepsPerLane, CardsInHand cardsInHand,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitArcherTribe!;
        var noSplash = NFloat.Zero;
        for (var i = 0; i < enemyCreepsPerLane.Count; i++)
            noSplash += NFloat.One - EnemyHasSplashDamageCreepFactor(enemyCreepsPerLane[i]);
        noSplash /= 3;
        var battle = (BattleOnLaneFactor(myCreepsPerLane[0], enemyCreepsPerLane[0])
            + BattleOnLaneFactor(myCreepsPerLane[1], enemyCreepsPerLane[1])
            + BattleOnLaneFactor(myCreepsPerLane[2], enemyCreepsPerLane[2])) / 3;
        return s.GeneralParam * (s.SupportBattleParam1 + s.SupportBattleParam2 * battle)
            * (s.EnemySplashParam1 + s.EnemySplashParam2 * noSplash)
            * (s.SpectreInHandParam1 + s.SpectreInHandParam2 * InHand(cardsInHand, SpellType.SpawnUnit_Magic))
            * (s.ArchLeaderInHandParam1 + s.ArchLeaderInHandParam2 * InHand(cardsInHand, SpellType.SpawnUnit_ArcherLeader));
    }

    private static NFloat InHand(CardsInHand hand, SpellType type) => hand.Cards.Exists(card => card.SpellType == type) ? 1 : 0;
}

public static class SpawnUnitCorruptorUtility
{
    public static NFloat CalculateScore(
        List<Creep> enemyCreeps, List<Creep> allEnemyCreeps, CardsInHand cardsInHand, NFloat maxMana,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitCorruptor!;
        // Whole-number division on purpose: 2 of 3 enemies in this lane give 0, and only all 3 of
        // 3 give 1. With no enemies anywhere it is 1, which also avoids a division by zero.
        NFloat laneShare = allEnemyCreeps.Count == 0 ? 1 : enemyCreeps.Count / allEnemyCreeps.Count;
        // A maximum exactly at the limit still counts as small.
        NFloat smallMana = maxMana > s.MaxManaFactor ? 0 : 1;
        var hand = CreaturesInHandFactor(cardsInHand);
        var notSwarm = NFloat.One - EnemySwarmCreepsFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.SwarmUnitsParam1 + s.SwarmUnitsParam2 * notSwarm)
            * (s.UnitsInHandParm1 + s.UnitsInHandParm2 * hand)
            * (s.MaxManaParm1 + s.MaxManaParm2 * smallMana) * (s.EnemyUnitsInLaneParam1 + s.EnemyUnitsInLaneParam2 * laneShare);
    }
}

public static class SpawnUnitHighlanderUtility
{
    public static NFloat CalculateScore(List<Creep> enemyCreeps, List<Creep> allEnemyCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitHighlander!;
        var lowAll = LowDamageCreepCount(allEnemyCreeps, s.DamageFactor);
        var highAll = HighDamageCreepCount(allEnemyCreeps, s.DamageFactor);
        // Without strong enemies on the field the factor is 1, but the one for weak enemies below
        // falls back to 0. Both tests also guard the divisions.
        NFloat highElsewhere = highAll == 0 ? 1 : 1 - HighDamageCreepCount(enemyCreeps, s.DamageFactor) / highAll;
        NFloat lowElsewhere = lowAll == 0 ? 0 : 1 - LowDamageCreepCount(enemyCreeps, s.DamageFactor) / lowAll;
        var belowLimit = EnemyWithHighestDamageLowerThanLimit(enemyCreeps, s.DamageFactor);
        return s.GeneralParam * (s.LowDamageParam1 + s.LowDamageParam2 * lowElsewhere)
            * (s.HighDamageParam1 + s.HighDamageParam2 * highElsewhere)
            * (s.HighestDamageLowLimitDamageParam1 + s.HighestDamageLowLimitDamageParam2 * belowLimit);
    }
}

public static class SpawnUnitShapeShifterUtility
{
    /// <summary>The shape shifter takes the form of some unit: it needs good ones on the field.</summary>
    public static NFloat CalculateScore(List<Creep> myCreeps, List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        // Must come before the share is computed, which would otherwise divide by zero. The result
        // is 0 whatever the settings say.
        if (myCreeps.Count == 0 && enemyCreeps.Count == 0)
            return NFloat.Zero;
        var s = aiSettings.SpawnUnitShapeShifter!;
        var powerful = CountPowerful(myCreeps, s.ManaRoiFactor) + CountPowerful(enemyCreeps, s.ManaRoiFactor);
        // The cast keeps the fraction: 1 powerful unit among 4 gives 0.25, where int division
        // would give 0. Units of both sides count alike.
        var share = (NFloat)powerful / (myCreeps.Count + enemyCreeps.Count);
        NFloat good = share > s.PercentageFactor ? 1 : 0;
        return s.GeneralParam * (s.GoodUnitParam1 + s.GoodUnitParam2 * good);
    }

    /// <summary>
    /// Power is the mana cost of the summoning card, so skeletons count as 1 and units without such
    /// a card as 0. A unit exactly at the limit is not counted.
    /// </summary>
    private static int CountPowerful(List<Creep> creeps, NFloat limit) =>
        creeps.FindAll(creep => UtilThink.CreepPowerLevel(creep) > limit).Count;
}

public static class SpawnUnitSpectreUtility
{
    public static NFloat CalculateScore(List<Creep> myCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitSpectre!;
        int count = myCreeps.Count, first = s.FirstNumberOfCreepsFactor, second = s.SecondNumberOfCreepsFactor;
        NFloat five = count < first ? 0 : 1;
        NFloat ten = count < second ? 0 : 1;
        // The operands are ints, so the quotient stays 0 until the second number is reached. With
        // 5 and 10, a count of 7 gives 2 / 5 = 0 and a count of 10 gives 1. The middle case avoids
        // dividing by zero when both numbers are equal.
        var between = count <= first ? NFloat.Zero
            : first == second ? NFloat.One
            : MathNFloat.Min(NFloat.One, (count - first) / (second - first));
        return s.GeneralParam * (s.FiveOrMoreParam1 + s.FiveOrMoreParam2 * five) * (s.TenOrMoreParam1 + s.TenOrMoreParam2 * ten)
            * (s.InBetweenParam1 + s.InBetweenParam2 * between);
    }
}

public static class SpawnUnitTripletsUtility
{
    public static NFloat CalculateScore(List<List<Creep>> enemyCreepsPerLane, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitTriplets!;
        NFloat counter = NFloat.Zero, win = NFloat.Zero;
        for (var i = 0; i < enemyCreepsPerLane.Count; i++)
        {
            // Summed over the lanes and later divided by 3, which gives an average for a field of
            // three lanes. As NFloat values these keep fractions: one lane without enemies adds
            // 1/3 to the win factor.
            counter += NFloat.One - EnemyRangedLowDamageCreepFactor(enemyCreepsPerLane[i], aiSettings);
            if (enemyCreepsPerLane[i].Count == 0)
                win += NFloat.One;
        }
        return s.GeneralParam
            * (s.CounterRangedUnitsWithLowDamagePerLaneParam1 + s.CounterRangedUnitsWithLowDamagePerLaneParam2 * (counter / 3))
            * (s.WinSpaceForSpawningParam1 + s.WinSpaceForSpawningParam2 * (win / 3));
    }
}
