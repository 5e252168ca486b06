/*
 * Scores placing this unit in a lane from three multiplied terms: whether a battle is going on
 * there, how much enemy mana its first hit would destroy, and how little the enemy relies on weak
 * ranged units. ManaRoiFactor supplies the second term by taking the enemy that Nearest finds and
 * adding up the victims around it.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnEngineWraithUtility
{
    [Weighs(SpellType.SpawnUnit_Wraith)]
    internal static NFloat CalculateScore(CardInLane at) =>
        CalculateScore(at.Own, at.Enemy, at.Reach, at.MyWizard.Position.x, at.Card, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, NFloat wizardXCoordinate, CardInfo card,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitWraith!;
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        var roi = ManaRoiFactor(enemyCreeps, distFromWizard, wizardXCoordinate, card, aiSettings);
        var ranged = NFloat.One - EnemyRangedLowDamageCreepFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.ClashingUnitsParam1 + s.ClashingUnitsParam2 * clash)
            * (s.ExchangeParam1 + s.ExchangeParam2 * roi)
            * (s.EnemyRangedUnitsDamageParam1 + s.EnemyRangedUnitsDamageParam2 * ranged);
    }

    /// <summary>The mana value of the units around the nearest enemy that the first hit would kill.</summary>
    public static NFloat ManaRoiFactor(
        List<Creep> enemyCreeps, NFloat distFromWizard, NFloat wizardXCoordinate, CardInfo card,
        BrainMechanicsSettings aiSettings)
    {
        // No enemies means no nearest one, so the exchange is worth 0.
        if (Nearest(enemyCreeps, wizardXCoordinate) is not { } nearest)
            return NFloat.Zero;
        NFloat radius = UnitTypeLookup.Settings(UnitType.Wraith)!.AttackSettings!.SplashDamageRadius;
        var hit = UtilThink.FindAllCreepsInRadius(enemyCreeps, radius, nearest);
        var value = NFloat.Zero;
        for (var i = 0; i < hit.Count; i++)
        {
            // The comparison is strict, so a unit whose health equals the damage is not counted. A
            // unit without a parent spell adds nothing. Each victim adds the full cost of its
            // spell, so two victims from the same 2-mana spell add 4.
            if (hit[i].CurrentHealth < card.PrimaryAbsoluteDamage && hit[i].ParentSpell is { } spell)
                value += spell.Settings!.ManaCost;
        }

        // A value of 2 against the default divisor 4 gives 0.5, which makes the exchange term 0.2
        // + 0.8 * 0.5 = 0.6. A value of 4 or more gives 1.
        return MathNFloat.Min(NFloat.One, value / aiSettings.SpawnUnitWraith!.ManaRoiFactor);
    }

    /// <summary>
    /// Measures along x only and ignores y. Returns null for an empty list.
    /// </summary>
    private static Creep? Nearest(List<Creep> creeps, NFloat x)
    {
        Creep? nearest = null;
        var best = NFloat.MaxValue;
        for (var i = 0; i < creeps.Count; i++)
        {
            var distance = MathNFloat.Abs(creeps[i].Position.x - x);
            // Skipping equal distances keeps the earlier unit on a tie.
            if (distance >= best)
                continue;
            best = distance;
            nearest = creeps[i];
        }
        return nearest;
    }
}

public partial class SpawnUnitWraithBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// With Param1 at 0, a battle factor of 0 makes the whole score 0.
    /// </summary>
    public NFloat ClashingUnitsParam1 = 0, ClashingUnitsParam2 = 1;
    public NFloat ExchangeParam1 = 0.2f, ExchangeParam2 = 0.8f;
    public NFloat EnemyRangedUnitsDamageParam1 = 0.1f, EnemyRangedUnitsDamageParam2 = 0.9f;
    public NFloat ManaRoiFactor = 4;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 26)] public SpawnUnitWraithBrainSettings? SpawnUnitWraith;
}
