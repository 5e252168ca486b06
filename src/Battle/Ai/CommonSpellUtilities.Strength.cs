namespace Gloamcraft.Battle;

/// <summary>Counts and strengths, by which bots also choose lanes.</summary>
public static partial class CommonSpellUtilities
{
    /// <summary>Above the limit.</summary>
    public static int HighDamageCreepCount(List<Creep> creeps, NFloat damageLimit)
    {
        var count = 0;
        for (var i = 0; i < creeps.Count; i++)
        {
            if (creeps[i].AttackDamage > damageLimit)
                count++;
        }

        return count;
    }

    /// <summary>Up to the limit.</summary>
    public static int LowDamageCreepCount(List<Creep> creeps, NFloat damageLimit) =>
        creeps.Count - HighDamageCreepCount(creeps, damageLimit);

    public static int FastUnitCount(List<Creep> creeps, NFloat speedLimit)
    {
        var count = 0;
        for (var i = 0; i < creeps.Count; i++)
        {
            if (creeps[i].WalkSpeed >= speedLimit)
                count++;
        }

        return count;
    }

    public static NFloat DamageStrengthFactor(List<Creep> creeps, NFloat damageToStrengthFactor)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
            sum += creeps[i].AttackDamage * damageToStrengthFactor + creeps[i].CurrentHealth;
        return sum;
    }

    public static NFloat HealthFactor(List<Creep> creeps)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
            sum += creeps[i].CurrentHealth;
        return sum;
    }

    /// <summary>
    /// 1 when a fresh unit of that record would lose alone against the enemy at that distance. Whoever reaches farther or
    /// waits strikes first.
    /// </summary>
    public static NFloat OnevsOne(
        CreepMechanicsSettings myCreep, Creep enemyCreep, NFloat dist, BrainMechanicsSettings aiSettings)
    {
        NFloat ownHeadStart = NFloat.Zero, enemyHeadStart = NFloat.Zero;
        var attack = myCreep.AttackSettings!;
        if (dist > NFloat.Zero)
        {
            if (enemyCreep.WalkSpeed == NFloat.Zero)
                return NFloat.One;
            if (!enemyCreep.IsRanged)
            {
                if (!attack.IsMelee)
                    ownHeadStart = MathNFloat.Min(dist, myCreep.AttackRange) / enemyCreep.WalkSpeed * attack.AttackDamage;
            }
            else if (attack.IsMelee)
            {
                enemyHeadStart =
                    MathNFloat.Min(dist, enemyCreep.AttackRange) / (myCreep.WalkSpeed / 10) * enemyCreep.AttackDamage;
            }
            else if (myCreep.AttackRange > enemyCreep.AttackRange)
            {
                ownHeadStart = (myCreep.AttackRange - enemyCreep.AttackRange) / enemyCreep.WalkSpeed * attack.AttackDamage;
            }
            else
            {
                enemyHeadStart =
                    (enemyCreep.AttackRange - myCreep.AttackRange) / (myCreep.WalkSpeed / 10) * enemyCreep.AttackDamage;
            }
        }
        var enemyHits = MathNFloat.Ceiling((myCreep.MaxHealth - enemyHeadStart) / MathNFloat.Max(enemyCreep.AttackDamage, 1));
        var ownHits = MathNFloat.Ceiling((enemyCreep.CurrentHealth - ownHeadStart) / attack.AttackDamage);
        return enemyHits < ownHits ? NFloat.One : NFloat.Zero;
    }
}
