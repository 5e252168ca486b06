/*
 * Produces one idea for the Spell_Tornado card in a lane. Think first rules out the cases in which
 * the card is useless and gives them a score of 0; otherwise it reduces the lane to the nearest
 * distance and the damage sums, which TornadoUtility turns into a score. The idea is returned even
 * at 0, so callers must look at the score.
 */
namespace Gloamcraft.Battle;

public static class TornadoSpellThink
{
    /// <summary>
    /// Added for each group led by a Bane, which lifts a power level of 1 to the 4 that Think
    /// requires.
    /// </summary>
    private const int WorthOfBane = 3;

    [Weighs(SpellType.Spell_Tornado)]
    internal static List<AIIdeaResponse> Think(CardInLane at) =>
        Think(at.Card, at.Enemy, at.Own, at.MyWizard.Position, at.Lane, at.EnemyGroups, at.Settings);

    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<Creep> myCreeps, NVector2 wizardPos, Lane lane,
        List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings)
    {
        // The lane position is an offset from the wizard's y; the x stays that of the wizard.
        var target = new NVector2(wizardPos.x, wizardPos.y + lane.Position);
        // A Tornado would blow the target away from the bot's own Vampire.
        var useless = enemyCreeps.Count == 0 || myCreeps.Exists(static creep => creep.Type == UnitType.Vampir)
            || Power(enemyCreepGroups) < 4;
        var score = useless ? NFloat.Zero : TornadoUtility.CalculateScore(
            NearestCreepDist(enemyCreeps, wizardPos.x), SumDamage(enemyCreeps), SumDamage(myCreeps), aiSettings);
        return [new AIIdeaResponse(card, target, lane, score)];
    }

    /// <summary>
    /// Measures along x only. An empty list gives the maximum value, which Think avoids by checking
    /// for enemies first.
    /// </summary>
    public static NFloat NearestCreepDist(List<Creep> enemyCreeps, NFloat wizardXCoordinate)
    {
        var nearest = NFloat.MaxValue;
        for (var i = 0; i < enemyCreeps.Count; i++)
            nearest = MathNFloat.Min(MathNFloat.Abs(wizardXCoordinate - enemyCreeps[i].Position.x), nearest);
        return nearest;
    }

    public static NFloat SumDamage(List<Creep> creeps) => UtilThink.GetTotalDamage(creeps);

    private static NFloat Power(List<CreepGroup> groups)
    {
        var power = UtilThink.CreepGroupsPowerLevel(groups);
        for (var i = 0; i < groups.Count; i++)
        {
            // Only the first unit is looked at, so a group must not be empty.
            if (groups[i].Creeps[0].Type == UnitType.Bane)
                power += WorthOfBane;
        }

        return power;
    }
}

public static class TornadoUtility
{
    public static NFloat CalculateScore(
        NFloat closestCreepDist, NFloat enemyDamage, NFloat myDamage, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.Tornado!;
        var close = EnemyClosenessFactor(closestCreepDist, aiSettings);
        var stronger = IsEnemyStrongerInLane(enemyDamage, myDamage);
        // Not limited to 0..1: it is negative when the own side deals more damage, and the divisor
        // must not be 0. At the defaults, a lead of 2000 gives 0.5 and a term of 0.995.
        var by = (enemyDamage - myDamage) / s.EnemyStrongerByFactor;
        return s.GeneralParam * (s.EnemyClosenessParam1 + s.EnemyClosenessParam2 * close)
            * (s.EnemyStrongerParam1 + s.EnemyStrongerParam2 * stronger)
            * (s.EnemyStrongerByParam1 + s.EnemyStrongerByParam2 * by);
    }

    public static NFloat EnemyClosenessFactor(NFloat closestCreepDist, BrainMechanicsSettings aiSettings) =>
        closestCreepDist / CurrentBattle.Controller.Grid.Width < aiSettings.Tornado!.EnemyClosenessFactor ? 1 : 0;

    /// <summary>
    /// The 1 keeps the divisor above 0 when the own lane deals no damage. Equal damage of 100 gives
    /// 100 / 201, about a half; the full 1 needs slightly more than double.
    /// </summary>
    public static NFloat IsEnemyStrongerInLane(NFloat enemyDamage, NFloat myDamage) =>
        MathNFloat.Min(NFloat.One, enemyDamage / (myDamage * 2 + 1));
}

public partial class TornadoBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// With Param1 at 0, an enemy that is not close makes the whole score 0.
    /// </summary>
    public NFloat EnemyClosenessParam1 = 0, EnemyClosenessParam2 = 1;
    public NFloat EnemyStrongerParam1 = 0.3f, EnemyStrongerParam2 = 0.7f;
    /// <summary>
    /// A share of the grid width, not a distance.
    /// </summary>
    public NFloat EnemyClosenessFactor = 0.25f;
    public NFloat EnemyStrongerByParam1 = 0.99f, EnemyStrongerByParam2 = 0.01f;
    public NFloat EnemyStrongerByFactor = 4000;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 6)] public TornadoBrainSettings? Tornado;
}
