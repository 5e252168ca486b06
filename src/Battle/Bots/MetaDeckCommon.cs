/*
 * Scores lanes by the creeps of both sides and returns the best match, or null if none qualifies.
 * The strongest-lane methods differ in threshold, damage factor and filter and meet in PickBest,
 * while the weakest-lane methods meet in PickWeakest. Both searches walk a shuffled copy of the
 * lanes and keep the first of equal ones, which is what makes ties random. The PickRandom methods
 * don't score and pass their filtered list straight to the given provider.
 */
namespace Gloamcraft.Battle;

/// <summary>
/// Chooses the lane to play in. Ties are broken with the bot's random generator. These draws are the only side effect, and
/// they happen whether or not a lane is found.
/// </summary>
public static partial class MetaDeckCommon
{
    /// <summary>
    /// Starting score for PickBest, which a lane has to exceed. It is far below zero so that lanes
    /// where the enemy is ahead still qualify. Pass 0 instead to accept only lanes where the owner
    /// is ahead.
    /// </summary>
    public static readonly NFloat DefaultHowGoodIsMyLaneParam = -99999;

    /// <summary>
    /// Starting score for PickWeakest, the counterpart of the low default above. A lane that scores
    /// this much or more is not chosen.
    /// </summary>
    private static readonly NFloat StrongerThanAnyLane = 100000;
    private static readonly List<UnitType> DefaultTanks =
        [UnitType.Statue, UnitType.Brute, UnitType.Druid, UnitType.StoneElemental];

    private static List<Lane> AllLanes => CurrentBattle.Controller.AllLanes;

    public static Lane? PickRandomEmptyLane(CreepOwner owner, CreepOwner enemyOwner, RandomnessProvider randomnessProvider) =>
        randomnessProvider.GetRandom(
            AllLanes.FindAll(lane => lane.GetCreeps(owner)!.Count == 0 && lane.GetCreeps(enemyOwner)!.Count == 0));

    /// <summary>
    /// Only the owner's side has to be empty here, so a lane with enemy creeps can be returned.
    /// </summary>
    public static Lane? PickRandomEmptyLane(CreepOwner owner, RandomnessProvider randomnessProvider) =>
        randomnessProvider.GetRandom(AllLanes.FindAll(lane => lane.GetCreeps(owner)!.Count == 0));

    public static Lane? PickRandomLane(RandomnessProvider randomnessProvider) => randomnessProvider.GetRandom(AllLanes);

    public static Lane? PickStrongestLane(CreepOwner owner, CreepOwner enemyOwner, float damageFactorParam) =>
        PickStrongestLane(owner, enemyOwner, DefaultHowGoodIsMyLaneParam, damageFactorParam);

    public static Lane? PickStrongestLane(
        CreepOwner owner, CreepOwner enemyOwner, NFloat howGoodIsMyLaneParam, float damageFactorParam) =>
        PickStrongest(owner, enemyOwner, howGoodIsMyLaneParam, damageFactorParam, static _ => true);

    public static Lane? PickStrongestLaneWithoutSplash(CreepOwner owner, CreepOwner enemyOwner) =>
        PickStrongestLaneWithoutSplash(owner, enemyOwner, DefaultHowGoodIsMyLaneParam);

    /// <summary>
    /// One enemy creep with splash rules the lane out. A lane without enemies passes, because
    /// Exists is false for an empty list.
    /// </summary>
    public static Lane? PickStrongestLaneWithoutSplash(CreepOwner owner, CreepOwner enemyOwner, NFloat howGoodIsMyLaneParam) =>
        PickStrongest(
            owner, enemyOwner, howGoodIsMyLaneParam, 1.5f,
            lane => !lane.GetCreeps(enemyOwner)!.Exists(static creep => creep.Settings!.AttackSettings!.IsSplash));

    /// <summary>
    /// The threshold is zero rather than the low default, so a lane must score above 0 to be
    /// returned.
    /// </summary>
    public static Lane? PickHealthiestFriendlyWithNoEnemiesLane(CreepOwner owner, CreepOwner enemyOwner) =>
        PickHealthiestFriendlyWithNoEnemiesLane(owner, enemyOwner, NFloat.Zero);

    /// <summary>
    /// Only the owner's creeps are scored, since the condition admits just the lanes without
    /// enemies. The damage factor is 0 here, unlike the 1.5 used by other methods.
    /// </summary>
    public static Lane? PickHealthiestFriendlyWithNoEnemiesLane(
        CreepOwner owner, CreepOwner enemyOwner, NFloat howGoodIsMyLaneParam) =>
        PickBest(
            ShuffledLanes(owner), howGoodIsMyLaneParam,
            lane => CommonSpellUtilities.DamageStrengthFactor(lane.GetCreeps(owner)!, 0),
            lane => lane.GetCreeps(enemyOwner)!.Count == 0);

    public static Lane? PickStrongestLaneWithTank(CreepOwner owner, CreepOwner enemyOwner) =>
        PickStrongestLaneWithTank(owner, enemyOwner, DefaultHowGoodIsMyLaneParam, null);

    /// <summary>
    /// One tank on the owner's side is enough to qualify, but the score covers all creeps in the
    /// lane. Null for tankTypes selects DefaultTanks, whereas an empty list matches no lane.
    /// </summary>
    public static Lane? PickStrongestLaneWithTank(
        CreepOwner owner, CreepOwner enemyOwner, NFloat howGoodIsMyLaneParam, List<UnitType>? tankTypes) =>
        PickStrongest(
            owner, enemyOwner, howGoodIsMyLaneParam, 1.5f,
            lane => lane.GetCreeps(owner)!.Exists(creep => (tankTypes ?? DefaultTanks).Contains(creep.Type)));

    public static Lane? PickWeakestLane(CreepOwner owner, CreepOwner enemyOwner, float damageFactorParam) =>
        PickWeakest(ShuffledLanes(owner), owner, enemyOwner, damageFactorParam);

    /// <summary>
    /// Four enemy skeletons are still accepted, five exclude the lane. The filter is applied to the
    /// list beforehand because PickWeakest takes no condition.
    /// </summary>
    public static Lane? PickWeakestLaneWithoutSwarm(CreepOwner owner, CreepOwner enemyOwner) =>
        PickWeakest(
            ShuffledLanes(owner).FindAll(
                lane => lane.GetCreeps(enemyOwner)!.FindAll(static creep => creep.Type == UnitType.SkeletonSwordsman).Count < 5),
            owner, enemyOwner, 1.5f);

    public static Lane? PickStrongestThatDoesntHaveSpecificFriendlyCreepLane(
        CreepOwner owner, CreepOwner enemyOwner, UnitType specificCreep) =>
        PickStrongestThatDoesntHaveSpecificFriendlyCreepLane(owner, enemyOwner, specificCreep, DefaultHowGoodIsMyLaneParam);

    /// <summary>
    /// Lanes without any friendly creeps qualify too, as they don't contain the given type.
    /// </summary>
    public static Lane? PickStrongestThatDoesntHaveSpecificFriendlyCreepLane(
        CreepOwner owner, CreepOwner enemyOwner, UnitType specificCreep, NFloat howGoodIsMyLaneParam) =>
        PickStrongest(
            owner, enemyOwner, howGoodIsMyLaneParam, 1.5f,
            lane => !lane.GetCreeps(owner)!.Exists(creep => creep.Type == specificCreep));

    private static List<Lane> ShuffledLanes(CreepOwner owner)
    {
        // Shuffle reorders the list it is given, so it gets a copy and the order of AllLanes stays
        // untouched.
        var lanes = new List<Lane>(AllLanes);
        // The generator belongs to the owner's side. Adding, removing or reordering picks
        // therefore shifts that side's later draws.
        CurrentBattle.Simulator!.GetRandomnessProvider(owner).Shuffle(lanes);
        return lanes;
    }

    /// <summary>
    /// Positive when the owner is ahead: 30 against 45 gives -15. The same damage factor has to be
    /// used for both sides, or the difference would mean nothing.
    /// </summary>
    private static NFloat Strength(Lane lane, CreepOwner owner, CreepOwner enemyOwner, NFloat damageFactor) =>
        CommonSpellUtilities.DamageStrengthFactor(lane.GetCreeps(owner)!, damageFactor)
        - CommonSpellUtilities.DamageStrengthFactor(lane.GetCreeps(enemyOwner)!, damageFactor);

    private static Lane? PickStrongest(
        CreepOwner owner, CreepOwner enemyOwner, NFloat threshold, NFloat damageFactor, Predicate<Lane> condition) =>
        PickBest(ShuffledLanes(owner), threshold, lane => Strength(lane, owner, enemyOwner, damageFactor), condition);

    /// <summary>
    /// Looks for the lowest strength, so the lane where the owner is furthest behind wins. An empty
    /// list gives null.
    /// </summary>
    private static Lane? PickWeakest(List<Lane> lanes, CreepOwner owner, CreepOwner enemyOwner, NFloat damageFactor)
    {
        var best = StrongerThanAnyLane;
        Lane? chosen = null;
        foreach (var lane in lanes)
        {
            var strength = Strength(lane, owner, enemyOwner, damageFactor);
            // Skipping equal values keeps the first lane found: strengths 5, -3, -3 select the
            // second lane.
            if (strength >= best)
                continue;
            best = strength;
            chosen = lane;
        }
        return chosen;
    }

    /// <summary>Returns the first lane with the highest value above the threshold, or null.</summary>
    private static Lane? PickBest(List<Lane> lanes, NFloat threshold, Func<Lane, NFloat> value, Predicate<Lane> condition)
    {
        // The threshold doubles as the best score so far, so one comparison checks both. With
        // threshold 0, the values -4, 7, 7 select the second lane, while -4 and 0 select none.
        var best = threshold;
        Lane? chosen = null;
        foreach (var lane in lanes)
        {
            // Checked before scoring, so excluded lanes are never passed to the value function.
            if (!condition(lane))
                continue;
            var found = value(lane);
            if (found <= best)
                continue;
            best = found;
            chosen = lane;
        }
        return chosen;
    }
}
