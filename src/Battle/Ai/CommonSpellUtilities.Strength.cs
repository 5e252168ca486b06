namespace Gloamcraft.Battle;

/// <summary>Counts and strength estimates, which bots also use to choose a lane.</summary>
public static partial class CommonSpellUtilities
{
    /// <summary>The number of units whose attack damage is above the limit.</summary>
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

    /// <summary>The number of units whose attack damage is at or below the limit.</summary>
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
    /// Estimates a fight of a new unit with these settings against one enemy at the given distance. Returns 1 when the new
    /// unit would lose. The unit with the longer range, or the one that stands still, hits first.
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
