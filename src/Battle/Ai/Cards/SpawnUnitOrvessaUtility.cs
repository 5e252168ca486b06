/*
 * Rates playing Orvessa in one lane, given that she draws units from the other lanes. The tagged
 * entry therefore passes the creeps of this lane and of the other lanes separately. One factor
 * measures how much of the enemy's damage is concentrated here, the other how far the bot's
 * combined damage outweighs the enemy in this lane. Both are capped at 1 and enter the score as
 * weighted terms.
 */
namespace Gloamcraft.Battle;

public static class SpawnUnitOrvessaUtility
{
    [Weighs(SpellType.SpawnUnit_Orvessa)]
    internal static NFloat CalculateScore(CardInLane at) =>
        CalculateScore(at.Own, at.Enemy, at.OwnElsewhere, at.EnemyElsewhere, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, List<Creep> myCreepsOtherLanes, List<Creep> enemyCreepsOtherLanes,
        NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitOrvessa!;
        var reinforce =
            ReinforceLaneFactor(myCreeps, enemyCreeps, myCreepsOtherLanes, enemyCreepsOtherLanes, distFromWizard, aiSettings);
        var pressure =
            PressureFactor(myCreeps, enemyCreeps, myCreepsOtherLanes, enemyCreepsOtherLanes, distFromWizard, aiSettings);
        return s.GeneralParam * (s.ReinforceLaneParam1 + s.ReinforceLaneParam2 * reinforce)
            * (s.AttackLaneParam1 + s.AttackLaneParam2 * pressure);
    }

    /// <summary>
    /// Orvessa calls the units of the other lanes to her. The factor is this lane's share of the total enemy damage.
    /// </summary>
    public static NFloat ReinforceLaneFactor(
        List<Creep> myCreeps, List<Creep> enemyCreeps, List<Creep> myCreepsOtherLanes, List<Creep> enemyCreepsOtherLanes,
        NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        // With no own units elsewhere there is nobody to call. Both factors are then 0, and the
        // default score drops to 0.1 * 0.1 = 0.01.
        if (myCreepsOtherLanes.Count == 0)
            return NFloat.Zero;
        var here = UtilThink.GetTotalDamage(enemyCreeps);
        var elsewhere = UtilThink.GetTotalDamage(enemyCreepsOtherLanes);
        // The added 1 keeps the division defined when neither side of the sum has damage. With 100
        // here and 299 elsewhere the share is 100 / 400 = 0.25, and dividing by the default ratio
        // of two thirds gives 0.375. With 300 here and 99 elsewhere the result exceeds 1 and is
        // capped.
        return MathNFloat.Min(NFloat.One, here / (here + elsewhere + 1) / aiSettings.SpawnUnitOrvessa!.ReinforceLaneRatio);
    }

    public static NFloat PressureFactor(
        List<Creep> myCreeps, List<Creep> enemyCreeps, List<Creep> myCreepsOtherLanes, List<Creep> enemyCreepsOtherLanes,
        NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        if (myCreepsOtherLanes.Count == 0)
            return NFloat.Zero;
        var enemy = UtilThink.GetTotalDamage(enemyCreeps);
        // Own damage from the other lanes is included because those units would join this fight.
        var mine = UtilThink.GetTotalDamage(myCreeps) + UtilThink.GetTotalDamage(myCreepsOtherLanes);
        // This avoids dividing by zero in a lane without enemy damage. An own total of 3 is then
        // enough for the full factor.
        if (enemy == NFloat.Zero)
            enemy = NFloat.One;
        // The factor is full once own damage is three times the enemy's. Own 300 against 200 gives
        // 300 / 600 = 0.5.
        return MathNFloat.Min(NFloat.One, mine / (3 * enemy));
    }
}

public partial class SpawnUnitOrvessaBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat ReinforceLaneParam1 = 0.1f, ReinforceLaneParam2 = 0.9f;
    public NFloat AttackLaneParam1 = 0.1f, AttackLaneParam2 = 0.9f;
    public NFloat ReinforceLaneRatio = 0.6666667f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 23)] public SpawnUnitOrvessaBrainSettings? SpawnUnitOrvessa;
}
