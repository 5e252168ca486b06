/*
 * Offers at most one idea for a lane, aimed at the first enemy in the list. Think first asks
 * ScorchingRaySanityCheck whether the card would be wasted, and only if not does
 * ScorchingRayUtility weigh the health it would kill and the damage it would deal. A wasted card
 * is still returned as an idea, but with score 0, while an empty lane returns no idea at all.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class ScorchingRaySpellThink
{
    [Weighs(SpellType.ScorchingRay)]
    internal static List<AIIdeaResponse> Think(CardInLane at) => Think(at.Card, at.Enemy, at.EnemyGroups, at.Settings);

    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings)
    {
        // The first enemy supplies the position and lane below, so the list must not be empty past
        // this point.
        if (enemyCreeps.Count == 0)
            return [];
        var score = ScorchingRaySanityCheck(enemyCreeps, card)
            ? NFloat.Zero : ScorchingRayUtility.CalculateScore(enemyCreeps, card, aiSettings);
        return [new AIIdeaResponse(card, enemyCreeps[0].Position, enemyCreeps[0].Lane, score)];
    }

    /// <summary>True for a single enemy that is cheap or would survive, because the card would be wasted on it.</summary>
    public static bool ScorchingRaySanityCheck(List<Creep> enemyCreeps, CardInfo card) =>
        OnlyNatureGardianInLane(enemyCreeps, card)
        || enemyCreeps.Count == 1
        && (UtilThink.CreepPowerLevel(enemyCreeps[0]) < 4 || card.PrimaryAbsoluteDamage < enemyCreeps[0].CurrentHealth);

    /// <summary>True when the only enemy in the lane is a druid that would survive.</summary>
    public static bool OnlyNatureGardianInLane(List<Creep> enemyCreeps, CardInfo card) =>
        enemyCreeps.Count == 1 && enemyCreeps[0].Type == UnitType.Druid
        && card.PrimaryAbsoluteDamage < enemyCreeps[0].CurrentHealth;
}

public static class ScorchingRayUtility
{
    private static readonly NFloat SmallestFactor = 0.01f;

    public static NFloat CalculateScore(List<Creep> enemyCreeps, CardInfo card, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.ScorchingRay!;
        var damage = card.PrimaryAbsoluteDamage;
        var killed = UnitsDiedDamageFactor(enemyCreeps, damage, s.UnitsDiedDamageThinkFactor);
        var dealt = ActualDamageDealtFactor(enemyCreeps, damage, s.DamageDealtThinkFactor);
        // UnitsDiedParam1 defaults to 0, so a kill factor of 0 would wipe out the whole score. The
        // floor keeps hits without a kill just above 0: with a dealt factor of 0.5 the score is
        // 0.01 * (0.9 + 0.1 * 0.5) = 0.0095.
        if (killed == NFloat.Zero && dealt != NFloat.Zero)
            killed = SmallestFactor;
        return s.GeneralParam * (s.UnitsDiedParam1 + s.UnitsDiedParam2 * killed)
            * (s.DamageDealtParam1 + s.DamageDealtParam2 * dealt);
    }
}

public partial class ScorchingRayBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat UnitsDiedParam1 = 0, UnitsDiedParam2 = 1;
    /// <summary>
    /// Damage dealt moves the score by a tenth at most as long as its factor stays within 0 to 1;
    /// kills decide the rest.
    /// </summary>
    public NFloat DamageDealtParam1 = 0.9f, DamageDealtParam2 = 0.1f;
    public NFloat UnitsDiedThinkFactor = 3;
    public NFloat UnitsDiedDamageThinkFactor = 1400;
    public NFloat DamageDealtThinkFactor = 4000;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 2)] public ScorchingRayBrainSettings? ScorchingRay;
}
