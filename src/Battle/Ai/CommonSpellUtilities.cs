namespace Gloamcraft.Battle;

/// <summary>
/// Factors computed from lists of units, from which bots build their scores. Most lie between 0 and 1. Every peer computes
/// them, so the comparisons, the order of evaluation and integer overflow must not change.
/// </summary>
public static partial class CommonSpellUtilities
{
    /// <summary>The units whose health is below the damage.</summary>
    public static List<Creep> UnitsDied(List<Creep> enemyCreeps, NFloat damage) =>
        enemyCreeps.FindAll(creep => creep.CurrentHealth < damage);

    public static NFloat UnitsDiedFactor(List<Creep> enemyCreeps, NFloat damage, NFloat maxDied)
    {
        var died = 0;
        for (var i = 0; i < enemyCreeps.Count; i++)
        {
            if (enemyCreeps[i].CurrentHealth < damage)
                died++;
        }

        return UpTo1(died / maxDied);
    }

    /// <summary>
    /// The total attack damage of the units that would die. Unlike in <see cref="UnitsDied"/>, a unit whose health equals the
    /// damage counts too.
    /// </summary>
    public static NFloat UnitsDiedDamageFactor(List<Creep> enemyCreeps, NFloat damage, NFloat maxDiedDamage)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < enemyCreeps.Count; i++)
        {
            if (enemyCreeps[i].CurrentHealth <= damage)
                sum += enemyCreeps[i].AttackDamage;
        }

        return UpTo1(sum / maxDiedDamage);
    }

    /// <summary>Counts the full damage for each unit, even if the unit has less health.</summary>
    public static NFloat DamageDealtFactor(List<Creep> enemyCreeps, NFloat damage, NFloat maxDamage) =>
        UpTo1(enemyCreeps.Count * damage / maxDamage);

    /// <summary>Counts at most the remaining health of each unit.</summary>
    public static NFloat ActualDamageDealtFactor(List<Creep> enemyCreeps, NFloat damage, NFloat maxDamage)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < enemyCreeps.Count; i++)
        {
            var health = enemyCreeps[i].CurrentHealth;
            sum += health > damage ? damage : health;
        }
        return UpTo1(sum / maxDamage);
    }

    public static NFloat EmptyLaneFactor(List<Creep> myCreeps, List<Creep> enemyCreeps) =>
        myCreeps.Count == 0 && enemyCreeps.Count == 0 ? NFloat.One : NFloat.Zero;

    public static NFloat EmptyLaneFactor(List<Creep> enemyCreeps) => enemyCreeps.Count == 0 ? NFloat.One : NFloat.Zero;

    /// <summary>1 while at least one of the bot's units is attacking in a lane with enemies, else 0.</summary>
    public static NFloat BattleOnLaneFactor(List<Creep> myCreeps, List<Creep> enemyCreeps) =>
        enemyCreeps.Count > 0 && myCreeps.Exists(static creep => creep.CurrentActionType == CreepActionType.Attack)
            ? NFloat.One : NFloat.Zero;

    public static NFloat EnemyHighDamageCreepFactor(List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings) =>
        UpTo1(HighestDamage(enemyCreeps) / aiSettings.CommonSpellUtilities!.EnemyHighDamageCreepFactor);

    public static NFloat EnemyHighDamageCreepFactor(Creep enemyCreep, BrainMechanicsSettings aiSettings) =>
        UpTo1(enemyCreep.AttackDamage / aiSettings.CommonSpellUtilities!.EnemyHighDamageCreepFactor);

    public static NFloat EnemyExtremelyLowDamageCreepFactor(List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings) =>
        NFloat.One - UpTo1(LowestDamage(enemyCreeps) / aiSettings.CommonSpellUtilities!.EnemyExtremelyLowDamageCreepFactor);

    public static NFloat EnemyLowDamageCreepFactor(List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings) =>
        NFloat.One - UpTo1(LowestDamage(enemyCreeps) / aiSettings.CommonSpellUtilities!.EnemyLowDamageCreepFactor);

    public static NFloat EnemyRangedLowDamageCreepFactor(List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings) =>
        NFloat.One - UpTo1(LowestDamage(enemyCreeps, true) / aiSettings.CommonSpellUtilities!.EnemyRangedLowDamageCreepFactor);

    public static NFloat EnemyWithHighestDamageLowerThanLimit(List<Creep> enemyCreeps, NFloat damageLimit) =>
        NFloat.One - UpTo1(HighestDamage(enemyCreeps) / damageLimit);

    /// <summary>Uses the current health, so a big unit that is badly hurt does not count as a tank.</summary>
    public static NFloat EnemyTankCreepFactor(List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        var highest = NFloat.Zero;
        for (var i = 0; i < enemyCreeps.Count; i++)
            highest = MathNFloat.Max(enemyCreeps[i].CurrentHealth, highest);
        return UpTo1(highest / aiSettings.CommonSpellUtilities!.EnemyTankCreepFactor);
    }

    public static NFloat EnemySwarmCreepsFactor(List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings) =>
        UpTo1(enemyCreeps.Count / aiSettings.CommonSpellUtilities!.EnemySwarmCreepsFactor);

    public static NFloat EnemyHasSplashDamageCreepFactor(List<Creep> enemyCreeps) =>
        enemyCreeps.Exists(HasSplash) ? NFloat.One : NFloat.Zero;

    public static NFloat EnemyHasRangedSplashDamageCreepFactor(List<Creep> enemyCreeps) =>
        enemyCreeps.Exists(static creep => creep.IsRanged && HasSplash(creep)) ? NFloat.One : NFloat.Zero;

    /// <summary>The share of unit cards in the hand, not counting the card that is being scored.</summary>
    public static NFloat CreaturesInHandFactor(CardsInHand cardsInHand)
    {
        var units = 0;
        for (var i = 0; i < cardsInHand.Cards.Count; i++)
        {
            if (UtilThink.IsUnitCard(cardsInHand.Cards[i]))
                units++;
        }

        return MathNFloat.Max(NFloat.Zero, units - 1) / cardsInHand.Cards.Count;
    }

    internal static List<Creep> Ranged(List<Creep> creeps) => creeps.FindAll(static creep => creep.IsRanged);

    internal static List<Creep> NotRanged(List<Creep> creeps) => creeps.FindAll(static creep => !creep.IsRanged);

    private static bool HasSplash(Creep creep) => creep.Settings!.AttackSettings!.IsSplash;

    private static NFloat UpTo1(NFloat value) => MathNFloat.Min(NFloat.One, value);

    private static NFloat HighestDamage(List<Creep> creeps)
    {
        var highest = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
            highest = MathNFloat.Max(creeps[i].AttackDamage, highest);
        return highest;
    }

    // Without any unit the result is the maximum value, which overflows in the division that follows and makes the factor 1.
    // Scores depend on this.
    private static NFloat LowestDamage(List<Creep> creeps, bool rangedOnly = false)
    {
        var lowest = NFloat.MaxValue;
        for (var i = 0; i < creeps.Count; i++)
        {
            if (!rangedOnly || creeps[i].IsRanged)
                lowest = MathNFloat.Min(creeps[i].AttackDamage, lowest);
        }

        return lowest;
    }
}
