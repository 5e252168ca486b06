/*
 * Scores an area spell once for every enemy in the lane, so that the possible impact points can be
 * compared. Think collects the units and groups within the spell's radius of one candidate, and
 * MeteorUtility turns them into a number from kills, damage dealt, enemy damage and mana value.
 * Each factor enters as Param1 + Param2 * factor and the terms are multiplied, so Param1 is what
 * is left of a term when its factor is 0. An empty lane gives an empty list.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

/// <summary>Tries each enemy in the lane as the centre of the area.</summary>
public static class MeteorSpellThink
{
    [Weighs(SpellType.Meteor)]
    internal static List<AIIdeaResponse> Think(CardInLane at) => Think(at.Card, at.Enemy, at.EnemyGroups, at.Settings);

    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings) =>
        enemyCreeps.ConvertAll(centre =>
        {
            var radius = card.Settings!.SpellRadius;
            var hit = UtilThink.FindAllCreepsInRadius(enemyCreeps, radius, centre);
            var groups = UtilThink.FindAllCreepGroupsInRadius(enemyCreepGroups, radius, centre);
            return new AIIdeaResponse(
                card, centre.Position, centre.Lane, MeteorUtility.CalculateScore(hit, groups, card, aiSettings));
        });
}

public static class MeteorUtility
{
    private static readonly NFloat SmallestFactor = 0.01f;

    /// <summary>Bots do not play the card if Preparation has made it free. Recorded battles depend on this.</summary>
    public static NFloat CalculateScore(
        List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, CardInfo card, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.Meteor!;
        var damage = card.PrimaryAbsoluteDamage;
        var died = UnitsDiedFactor(enemyCreeps, damage, s.UnitsDiedThinkFactor);
        var dealt = ActualDamageDealtFactor(enemyCreeps, damage, s.DamageDealtThinkFactor);
        var high = EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        var power = UtilThink.CreepGroupsPowerLevel(enemyCreepGroups);
        // The test for a cost of 0 has to stay ahead of the division by ManaCost below. Targets
        // worth less than 4 in total also end here.
        if (power < 4 || card.ManaCost == 0)
            return NFloat.Zero;
        // Damage without a kill still counts a little: with the default weights the kill term
        // becomes 0.2 + 0.8 * 0.01 = 0.208 instead of 0.2.
        if (died == NFloat.Zero && dealt != NFloat.Zero)
            died = SmallestFactor;
        // Capped at 1, so power beyond the mana cost adds nothing.
        var roi = MathNFloat.Min(NFloat.One, power / card.ManaCost);
        return s.GeneralParam * (s.UnitsDiedParam1 + s.UnitsDiedParam2 * died)
            * (s.DamageDealtParam1 + s.DamageDealtParam2 * dealt)
            * (s.EnemyDamageParam1 + s.EnemyDamageParam2 * high) * (s.ManaRoiParam1 + s.ManaRoiParam2 * roi);
    }
}

public partial class MeteorBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat UnitsDiedParam1 = 0.2f, UnitsDiedParam2 = 0.8f;
    public NFloat DamageDealtParam1 = 0.4f, DamageDealtParam2 = 0.6f;
    public NFloat ManaRoiParam1 = 0.1f, ManaRoiParam2 = 0.9f;
    public NFloat EnemyDamageParam1 = 0.1f, EnemyDamageParam2 = 0.9f;
    public NFloat UnitsDiedThinkFactor = 1;
    public NFloat DamageDealtThinkFactor = 300;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 39)] public MeteorBrainSettings? Meteor;
}
