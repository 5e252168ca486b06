/*
 * Takes each enemy in the lane as a centre, finds the unit that lightning would strike around it,
 * and scores that unit alone. The score combines the mana spent on the target with its attack and
 * current health. Neighbouring centres can lead to the same target, so the list may hold several
 * plays at one position.
 */
namespace Gloamcraft.Battle;

/// <summary>Lightning strikes only the unit with the most health in its area.</summary>
public static class LightningSpellThink
{
    [Weighs(SpellType.Lightning)]
    internal static List<AIIdeaResponse> Think(CardInLane at) => Think(at.Card, at.Enemy, at.EnemyGroups, at.Settings);

    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings) =>
        enemyCreeps.ConvertAll(centre =>
        {
            // Needs at least one unit with maximum health above 0 in the result, or the null
            // target would throw on the next use.
            var target = GetCreepWithMostMaxHP(UtilThink.FindAllCreepsInRadius(enemyCreeps, card.Settings!.SpellRadius, centre))!;
            return new AIIdeaResponse(
                card, target.Position, centre.Lane, LightningUtility.CalculateScore(target, card, aiSettings));
        });

    /// <summary>The first of several equal units, or null for an empty list.</summary>
    public static Creep? GetCreepWithMostMaxHP(List<Creep> enemyCreeps)
    {
        Creep? biggest = null;
        var most = NFloat.Zero;
        for (var i = 0; i < enemyCreeps.Count; i++)
        {
            // Skipping equal values keeps the first of them. Because most starts at 0, a unit with
            // no maximum health is never chosen.
            if (enemyCreeps[i].MaxHealth <= most)
                continue;
            biggest = enemyCreeps[i];
            most = biggest.MaxHealth;
        }
        return biggest;
    }
}

public static class LightningUtility
{
    /// <summary>
    /// One point of attack damage weighs as much as 1.5 points of health.
    /// </summary>
    private static readonly NFloat DamageToHealth = 1.5f;

    public static NFloat CalculateScore(Creep enemyCreep, CardInfo card, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.Lightning!;
        var roi = ManaRoiFactor(enemyCreep, card, aiSettings);
        // Uses current health, although the target was picked by maximum health. Attack 400 and
        // health 1400 give (600 + 1400) / 4000 = 0.5; the result is capped at 1.
        var strength = MathNFloat.Min(
            NFloat.One, (enemyCreep.AttackDamage * DamageToHealth + enemyCreep.CurrentHealth) / s.healthDamageFactor);
        if (enemyCreep.Type is UnitType.Statue or UnitType.SkeletonSwordsman)
            return NFloat.Zero;
        // By default roi decides: at 0 the score is 0, while strength only moves its factor
        // between 0.9 and 1. With both at 0.5 the score is 0.5 * 0.95 = 0.475.
        return s.GeneralParam * (s.ManaRoiParam1 + s.ManaRoiParam2 * roi)
            * (s.healthDamageParam1 + s.healthDamageParam2 * strength);
    }

    /// <summary>
    /// The mana cost of the unit in relation to the settings. It is 0 for a unit weaker than a warrior of the same level.
    /// </summary>
    public static NFloat ManaRoiFactor(Creep creep, CardInfo card, BrainMechanicsSettings aiSettings)
    {
        var warrior = UnitTypeLookup.Settings(UnitType.Melee)!;
        var reference = warrior.AttackFor(creep.LevelInfo) * DamageToHealth + warrior.MaxHealthFor(creep.LevelInfo);
        if (creep.MaxHealth + creep.AttackDamage < reference || creep.ParentSpell is not { } spell)
            return NFloat.Zero;
        // A missing or empty list gives 0 here, which also keeps the count below from being a zero
        // divisor.
        if (spell.SpawnedCreeps is not { Count: > 0 } summoned)
            return NFloat.Zero;
        // The spell's cost is shared among the units it summoned: 6 mana for 2 units is 3 each,
        // and 3 / 6 gives 0.5. Costlier units are capped at 1.
        return MathNFloat.Min(NFloat.One, spell.Settings!.ManaCost / summoned.Count / aiSettings.Lightning!.ManaRoiFactor);
    }
}

public partial class LightningBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat UnitsDiedParam1 = 0, UnitsDiedParam2 = 1;
    public NFloat DamageDealtParam1 = 0.4f, DamageDealtParam2 = 0.6f;
    public NFloat ManaRoiParam1 = 0, ManaRoiParam2 = 1;
    public NFloat UnitsDiedThinkFactor = 1;
    public NFloat DamageDealtThinkFactor = 300;
    public NFloat ManaRoiFactor = 6;
    public NFloat healthDamageFactor = 4000;
    public NFloat healthDamageParam1 = 0.9f, healthDamageParam2 = 0.1f;
}

public partial class BrainMechanicsSettings
{
    /// <summary>
    /// Read without a null check by both CalculateScore and ManaRoiFactor, so it must be set before
    /// a Lightning card is scored.
    /// </summary>
    [Streamed(Order = 4)] public LightningBrainSettings? Lightning;
}
