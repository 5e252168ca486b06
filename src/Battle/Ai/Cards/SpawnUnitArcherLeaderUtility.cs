/*
 * Scores placing this unit by the support it would find: the bot's ranged units in all lanes, and
 * the part of the bot's total unit health that stands in this lane.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitArcherLeaderUtility
{
    [Weighs(SpellType.SpawnUnit_ArcherLeader)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.AllOwn, at.Settings);

    public static NFloat CalculateScore(List<Creep> myCreeps, List<Creep> allMyCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitArcherLeader!;
        // Three ranged units against the default of 6 give 0.5, so the term is 0.1 + 0.9 * 0.5 =
        // 0.55. From six units on it stays at 1.
        var rangeShare = MathNFloat.Min(NFloat.One, CountRangeUnits(allMyCreeps) / s.OtherRangeUnitsFactor);
        var total = HealthFactor(allMyCreeps);
        // The test avoids dividing by 0 when the bot has no units.
        var healthShare = total > NFloat.Zero ? HealthFactor(myCreeps) / total : NFloat.Zero;
        return s.GeneralParam * (s.OtherRangeUnitsParam1 + s.OtherRangeUnitsParam2 * rangeShare)
            * (s.OtherCreepsHealthParam1 + s.OtherCreepsHealthParam2 * healthShare);
    }

    /// <summary>
    /// Returned as NFloat so that the division in CalculateScore keeps its fraction.
    /// </summary>
    public static NFloat CountRangeUnits(List<Creep> creeps) => Ranged(creeps).Count;
}

public partial class SpawnUnitArcherLeaderBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat OtherRangeUnitsParam1 = 0.1f, OtherRangeUnitsParam2 = 0.9f;
    public NFloat OtherCreepsHealthParam1 = 0.4f, OtherCreepsHealthParam2 = 0.6f;
    public NFloat OtherRangeUnitsFactor = 6;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 45)] public SpawnUnitArcherLeaderBrainSettings? SpawnUnitArcherLeader;
}
