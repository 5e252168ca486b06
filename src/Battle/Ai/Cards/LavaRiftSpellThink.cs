/*
 * Produces one play per enemy in the lane, scored by the enemies that the area around it would
 * catch. LavaRiftSpellUtility multiplies a factor for kills by one for damage dealt. An empty lane
 * gives an empty list.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

/// <summary>Tries each enemy in the lane as the centre of the area.</summary>
public static class LavaRiftSpellThink
{
    [Weighs(SpellType.LavaRift)]
    internal static List<AIIdeaResponse> Think(CardInLane at) => Think(at.Card, at.Enemy, at.EnemyGroups, at.Settings);

    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings) =>
        enemyCreeps.ConvertAll(centre =>
        {
            // Searches the lane's enemies only, so units of other lanes near the centre add
            // nothing to the score. The search runs again for each centre.
            var hit = UtilThink.FindAllCreepsInRadius(enemyCreeps, card.Settings!.SpellRadius, centre);
            return new AIIdeaResponse(
                card, centre.Position, centre.Lane, LavaRiftSpellUtility.CalculateScore(hit, card, aiSettings));
        });
}

public static class LavaRiftSpellUtility
{
    public static NFloat CalculateScore(List<Creep> enemyCreeps, CardInfo card, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.LavaRift!;
        var damage = card.PrimaryAbsoluteDamage;
        var died = UnitsDiedFactor(enemyCreeps, damage, s.UnitsDiedThinkFactor);
        var dealt = DamageDealtFactor(enemyCreeps, damage, s.DamageDealtThinkFactor);
        // With the defaults, died 1 and dealt 0.5 give 1 * (0.4 + 0.3) = 0.7.
        return s.GeneralParam * (s.UnitsDiedParam1 + s.UnitsDiedParam2 * died)
            * (s.DamageDealtParam1 + s.DamageDealtParam2 * dealt);
    }
}

public partial class LavaRiftBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// A base of 0 means that a play with a kill factor of 0 scores 0, however much damage it
    /// deals. Arrows keep a base of 0.2 here.
    /// </summary>
    public NFloat UnitsDiedParam1 = 0, UnitsDiedParam2 = 1;
    public NFloat DamageDealtParam1 = 0.4f, DamageDealtParam2 = 0.6f;
    public NFloat UnitsDiedThinkFactor = 1;
    public NFloat DamageDealtThinkFactor = 300;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 1)] public LavaRiftBrainSettings? LavaRift;
}
