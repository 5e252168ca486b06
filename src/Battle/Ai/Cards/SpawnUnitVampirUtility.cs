/*
 * Scores the SpawnUnit_Vampir card against the enemies of a lane. Three factors weigh the score:
 * whether an enemy is in range of the wizard, how near one is to the reach, and how the strongest
 * enemy of the lane compares with the strongest of all enemies. The helpers return neutral values
 * for empty lists, so a lane without enemies gets the lowest terms and no exception.
 */
namespace Gloamcraft.Battle;

public static class SpawnUnitVampirUtility
{
    [Weighs(SpellType.SpawnUnit_Vampir)]
    internal static NFloat CalculateScore(CardInLane at) =>
        CalculateScore(at.Enemy, at.MyWizard, at.HalfField, at.Reach, at.AllEnemy, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> enemyCreeps, WizardCreep myWizard, NFloat halfLane, NFloat maxDist, List<Creep> allEnemyCreeps,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitVampire!;
        var wizardX = myWizard.Position.x;
        NFloat inRange = enemyCreeps.Exists(creep => maxDist + halfLane > MathNFloat.Abs(creep.Position.x - wizardX)) ? 1 : 0;
        // With no enemies at all both powers would be 0, so the division is skipped. A lane that
        // holds the strongest enemy gets 1.
        var share = allEnemyCreeps.Count == 0 ? NFloat.Zero
            : HighestPowerWithinCreeps(enemyCreeps, s.DamageToHealthFactor) / HighestPowerWithinCreeps(
                allEnemyCreeps, s.DamageToHealthFactor);
        var near = NFloat.One - Closest(enemyCreeps, maxDist, halfLane);
        return s.GeneralParam * (s.InRangeParam1 + s.InRangeParam2 * inRange)
            * (s.EnemyPositionParam1 + s.EnemyPositionParam2 * near)
            * (s.HighestPowerCreepParam1 + s.HighestPowerCreepParam2 * share);
    }

    public static NFloat HighestPowerWithinCreeps(List<Creep> creeps, NFloat damageToHealthFactor)
    {
        // Power is health plus weighted damage: 100 health and 40 damage at the default 1.5 make
        // 160. An empty list gives 0.
        var best = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
            best = MathNFloat.Max(creeps[i].CurrentHealth + creeps[i].AttackDamage * damageToHealthFactor, best);
        return best;
    }

    // The distance is compared with the unit's x coordinate and not with a distance, so the two sides play differently.
    // Recorded battles depend on this.
    private static NFloat Closest(List<Creep> enemyCreeps, NFloat maxDist, NFloat halfLane)
    {
        var closest = NFloat.One;
        for (var i = 0; i < enemyCreeps.Count; i++)
        {
            // With maxDist 10 and halfLane 5, a unit at x = 8 gives 2 / 5 = 0.4, which the caller
            // turns into 0.6. The cap makes units farther off than halfLane count alike.
            closest = MathNFloat.Min(
                MathNFloat.Min(NFloat.One, MathNFloat.Abs(maxDist - enemyCreeps[i].Position.x) / halfLane), closest);
        }

        return closest;
    }
}

public partial class SpawnUnitVampirBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat InRangeParam1 = 0.1f, InRangeParam2 = 0.9f;
    public NFloat EnemyPositionParam1 = 0.1f, EnemyPositionParam2 = 0.9f;
    public NFloat HighestPowerCreepParam1 = 0.1f, HighestPowerCreepParam2 = 0.9f;
    /// <summary>
    /// How many points of health one point of attack damage is worth.
    /// </summary>
    public NFloat DamageToHealthFactor = 1.5f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 35)] public SpawnUnitVampirBrainSettings? SpawnUnitVampire;
}
