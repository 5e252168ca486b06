/*
 * Scores the SpawnUnit_Treant card for one lane. The lane overload unpacks its argument for the
 * public one, which multiplies GeneralParam by three terms of the form Param1 + Param2 * factor.
 * The factors come from the weakest enemy group, the distance from the wizard and the highest
 * damage of the ranged enemies. The settings section must be filled first, and ProlongLaneFactor
 * needs a current battle for its grid.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitTreantUtility
{
    private const int HighDamage = 60;

    [Weighs(SpellType.SpawnUnit_Treant)]
    internal static NFloat CalculateScore(CardInLane at) =>
        CalculateScore(at.Own, at.Enemy, at.EnemyGroups, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, NFloat distFromWizard,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitTreant!;
        // Without ranged enemies the highest damage is 0 and this is 1; it reaches 0 once one of
        // them hits the damage limit of the settings.
        var ranged = NFloat.One - EnemyHighDamageCreepFactor(Ranged(enemyCreeps), aiSettings);
        var swarm = CounterLowDamageSwarmOfCreepsFactor(enemyCreepGroups);
        var prolong = NFloat.One - ProlongLaneFactor(distFromWizard);
        return s.GeneralParam * (s.CounterLowDamageSwarmOfCreepsParam1 + s.CounterLowDamageSwarmOfCreepsParam2 * swarm)
            * (s.ProlongLaneParam1 + s.ProlongLaneParam2 * prolong)
            * (s.RangedUnitsDamageParam1 + s.RangedUnitsDamageParam2 * ranged);
    }

    /// <summary>Uses the weakest group of at least two units. The attack damage of a group is that of its first unit.</summary>
    public static NFloat CounterLowDamageSwarmOfCreepsFactor(List<CreepGroup> enemyCreepGroups)
    {
        var weakest = NFloat.MaxValue;
        var found = false;
        for (var i = 0; i < enemyCreepGroups.Count; i++)
        {
            if (enemyCreepGroups[i].Creeps.Count < 2)
                continue;
            // Groups led by units with 30 and 90 damage leave 30, which gives 30 / 60 = 0.5.
            weakest = MathNFloat.Min(enemyCreepGroups[i].Creeps[0].AttackDamage, weakest);
            found = true;
        }
        // Without a matching group weakest is still the maximum value, so the flag keeps it out of
        // the division.
        return found ? MathNFloat.Min(NFloat.One, weakest / HighDamage) : NFloat.Zero;
    }

    public static NFloat ProlongLaneFactor(NFloat maxDistFromWizard) =>
        MathNFloat.Min(NFloat.One, maxDistFromWizard / CurrentBattle.Controller.Grid.HalfWidth);
}

public partial class SpawnUnitTreantBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// Each default pair adds up to 1: a factor of 1 keeps the score, a factor of 0 cuts it to
    /// Param1.
    /// </summary>
    public NFloat RangedUnitsDamageParam1 = 0.2f, RangedUnitsDamageParam2 = 0.8f;
    public NFloat CounterLowDamageSwarmOfCreepsParam1 = 0.2f, CounterLowDamageSwarmOfCreepsParam2 = 0.8f;
    public NFloat ProlongLaneParam1 = 0.4f, ProlongLaneParam2 = 0.6f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 12)] public SpawnUnitTreantBrainSettings? SpawnUnitTreant;
}
