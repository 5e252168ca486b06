/*
 * Turns a spell card and the units of a lane into candidate plays, each holding the card, a target
 * point, a lane and a score. A Think method first looks for reasons not to play, then leaves the
 * number to the matching utility class. Ray, healing and freeze aim at a unit, so they return an
 * empty list when there is none to aim at. Rage and tornado aim at a point derived from the wizard
 * and return one idea even when it is useless, with score zero. No state is kept between calls.
 */
namespace Gloamcraft.Battle;

// Cards that act on one whole lane.

public static class ScorchingRaySpellThink
{
    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings)
    {
        // From here on the list must hold a unit, because the target is read from index 0.
        if (enemyCreeps.Count == 0)
            return [];
        // True from the check means don't play. A lone enemy of power 5 and health 100 scores zero
        // against damage 90 but goes on to the utility at damage 100; two enemies pass whatever
        // their health.
        var score = ScorchingRaySanityCheck(enemyCreeps, card)
            ? NFloat.Zero : ScorchingRayUtility.CalculateScore(enemyCreeps, card, aiSettings);
        return [new AIIdeaResponse(card, enemyCreeps[0].Position, enemyCreeps[0].Lane, score)];
    }

    /// <summary>A single enemy that is cheap or survives isn't worth the card.</summary>
    public static bool ScorchingRaySanityCheck(List<Creep> enemyCreeps, CardInfo card) =>
        OnlyNatureGardianInLane(enemyCreeps, card)
        || enemyCreeps.Count == 1
        && (UtilThink.CreepPowerLevel(enemyCreeps[0]) < 4 || card.PrimaryAbsoluteDamage < enemyCreeps[0].CurrentHealth);

    /// <summary>A lone druid that would survive.</summary>
    public static bool OnlyNatureGardianInLane(List<Creep> enemyCreeps, CardInfo card) =>
        enemyCreeps.Count == 1 && enemyCreeps[0].Type == UnitType.Druid
        && card.PrimaryAbsoluteDamage < enemyCreeps[0].CurrentHealth;
}

public static class RageSpellThink
{
    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> myCreeps, Lane lane, NVector2 wizardPos, BrainMechanicsSettings aiSettings) =>
        [new AIIdeaResponse(card, new NVector2(wizardPos.x, wizardPos.y + lane.Position), lane,
            myCreeps.Count > 0 ? RageUtility.CalculateScore(myCreeps, aiSettings) : NFloat.Zero)];
}

public static class TornadoSpellThink
{
    /// <summary>
    /// Added once for each group led by a Bane: groups of power 1 with one such group reach 4, just
    /// enough to pass the threshold in Think.
    /// </summary>
    private const int WorthOfBane = 3;

    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<Creep> myCreeps, NVector2 wizardPos, Lane lane,
        List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings)
    {
        var target = new NVector2(wizardPos.x, wizardPos.y + lane.Position);
        // An own vampire would lose its prey.
        var useless = enemyCreeps.Count == 0 || myCreeps.Exists(static creep => creep.Type == UnitType.Vampir)
            || Power(enemyCreepGroups) < 4;
        // The condition also keeps an empty lane away from NearestCreepDist, whose answer would
        // then be NFloat.MaxValue.
        var score = useless ? NFloat.Zero : TornadoUtility.CalculateScore(
            NearestCreepDist(enemyCreeps, wizardPos.x), SumDamage(enemyCreeps), SumDamage(myCreeps), aiSettings);
        return [new AIIdeaResponse(card, target, lane, score)];
    }

    /// <summary>
    /// Only the x axis counts, and the ballista's score uses this distance too.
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
            // The first unit stands for its group, so a group must not be empty.
            if (groups[i].Creeps[0].Type == UnitType.Bane)
                power += WorthOfBane;
        }

        return power;
    }
}

/// <summary>One play for each own unit of the lane, all equally good.</summary>
public static class HealingWaveSpellThink
{
    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> myCreepsInLane, List<Creep> enemyCreepsInLane, List<CreepGroup> myCreepGroupsInLane,
        List<Creep> allMyCreeps, List<CreepGroup> allMyCreepGroups, BrainMechanicsSettings aiSettings)
    {
        if (myCreepsInLane.Count == 0)
            return [];
        // The score depends on the lane and not on the unit healed, so one calculation serves all
        // the ideas.
        var score = HealingWaveUtility.CalculateScore(
            myCreepsInLane, enemyCreepsInLane, myCreepGroupsInLane, allMyCreeps, allMyCreepGroups, card, aiSettings);
        return myCreepsInLane.ConvertAll(creep => new AIIdeaResponse(card, creep.Position, creep.Lane, score));
    }
}

public static class FreezeSpellThink
{
    public static List<AIIdeaResponse> Think(
        WizardCreep myWizard, CardInfo card, List<Creep> myCreeps, List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        if (enemyCreeps.Count == 0)
            return [];
        var score = FreezeUtility.CalculateScore(myWizard, myCreeps, enemyCreeps, aiSettings);
        return [new AIIdeaResponse(card, enemyCreeps[0].Position, enemyCreeps[0].Lane, score)];
    }
}
