namespace Gloamcraft.Battle;

public class PlayCreepOnEmptyLaneMaxDistBehaviour(SpellType creepType, bool castOnManaTick) : WizardBehaviour
{
    protected override Status Update() => SummonFarAhead(
        creepType, MetaDeckCommon.PickRandomEmptyLane(Side, EnemySide, RandomnessProvider), castOnManaTick);
}

public class PlayCreepOnEmptyOrFriendlyEmptyLaneMaxDistBehaviour(SpellType creepType) : WizardBehaviour
{
    protected override Status Update() => SummonFarAhead(
        creepType,
        MetaDeckCommon.PickRandomEmptyLane(Side, EnemySide, RandomnessProvider)
            ?? MetaDeckCommon.PickRandomEmptyLane(Side, RandomnessProvider));
}

/// <summary>Despite its name, it plays in the weakest lane without a swarm and not in a random one.</summary>
public class PlayCreepOnRandomLaneMinDistBehaviour(SpellType creepType) : WizardBehaviour
{
    protected override Status Update()
    {
        var lane = MetaDeckCommon.PickWeakestLaneWithoutSwarm(Side, EnemySide)
            ?? MetaDeckCommon.PickWeakestLane(Side, EnemySide, 1.5f);
        return lane != null && FirstCard(creepType) is { } card ? SummonOrSave(card, lane, NFloat.Zero) : Status.Failure;
    }
}

public class PlayCreepOnStrongestLaneMaxDistBehaviour(SpellType creepType) : WizardBehaviour
{
    protected override Status Update() => SummonFarAhead(
        creepType,
        MetaDeckCommon.PickStrongestLane(Side, EnemySide, 1.5f) ?? MetaDeckCommon.PickRandomEmptyLane(Side, RandomnessProvider));
}

public class PlayCreepOnStrongestLaneWithoutSpecificCreepMaxDistBehaviour(
    SpellType creepTypeToCast, UnitType specificCreep, bool castOnManaTick, bool fallBackOnRandom,
    float laneStrongerByAtLeastFactor)
    : WizardBehaviour
{
    private readonly NFloat laneStrongerByAtLeastFactor = laneStrongerByAtLeastFactor;

    protected override Status Update()
    {
        var lane = MetaDeckCommon.PickStrongestThatDoesntHaveSpecificFriendlyCreepLane(
            Side, EnemySide, specificCreep, laneStrongerByAtLeastFactor);
        if (lane == null && fallBackOnRandom)
            lane = MetaDeckCommon.PickRandomEmptyLane(Side, RandomnessProvider);
        return SummonFarAhead(creepTypeToCast, lane, castOnManaTick);
    }
}

public class PlayCreepOnStrongLaneWithTank(SpellType creepType, List<UnitType>? tankTypes, float laneStrongerByAtLeastFactor)
    : WizardBehaviour
{
    private readonly NFloat laneStrongerByAtLeastFactor = laneStrongerByAtLeastFactor;

    protected override Status Update()
    {
        var lane = MetaDeckCommon.PickStrongestLaneWithTank(Side, EnemySide, laneStrongerByAtLeastFactor, tankTypes);
        return lane != null && FirstCard(creepType) is { } card ? SummonOrSave(card, lane, Distance(card, lane)) : Status.Failure;
    }

    /// <summary>
    /// Limits the distance for a ranged unit, so that its range does not extend beyond the far end of the field.
    /// </summary>
    private NFloat Distance(CardInfo card, Lane lane)
    {
        var distance = MaxDistance(card, lane);
        var attack = UnitTypeLookup.Settings(card.UnitToSpawn)!.AttackSettings!;
        if (attack.StrategyType == AttackStrategyType.Melee)
            return distance;
        var reach = (NFloat)attack.AttackRange * SettingsProvider.DefaultProvider.GeneralBattleSettings!.RangedAttackMultiplier;
        return MathNFloat.Max(NFloat.Zero, MathNFloat.Min(distance, CurrentBattle.Controller.Grid.Width - reach));
    }
}

/// <summary>Plays a unit in the first lane that an earlier query found.</summary>
public class PlayCreepOnTargetLaneMinDistBehaviour(List<Lane> targetLane, SpellType creepType) : WizardBehaviour
{
    protected override Status Update() => targetLane.Count > 0 && FirstCard(creepType) is { } card
        ? SummonOrSave(card, targetLane[0], NFloat.Zero) : Status.Failure;
}

public class PlayCreepOnWeakestLaneBehaviour(SpellType creepType, PlayCreepOnWeakestLaneBehaviour.SpawnCreepDist creepDist)
    : WizardBehaviour
{
    public enum SpawnCreepDist
    {
        MaxDist = 0,
        MinDist = 1,
    }

    protected override Status Update()
    {
        var lane = MetaDeckCommon.PickWeakestLane(Side, EnemySide, 1.5f)
            ?? MetaDeckCommon.PickStrongestLane(Side, EnemySide, 1.5f);
        return lane != null && FirstCard(creepType) is { } card ? SummonOrSave(card, lane, Distance(card, lane)) : Status.Failure;
    }

    /// <summary>Ranged units are moved back here, and a second time when their position is looked up.</summary>
    private NFloat Distance(CardInfo card, Lane lane)
    {
        if (creepDist == SpawnCreepDist.MinDist)
            return NFloat.Zero;
        var max = MaxDistance(card, lane);
        return MathNFloat.Max(NFloat.Zero, max - UtilThink.RangedCreepPlacementOffset(EnemyCreeps(lane), lane, card, Side, max));
    }
}

/// <summary>Despite its name, it plays in a random lane.</summary>
public class PlayCreepOnWeakestLaneWithoutSwarm(SpellType creepType) : WizardBehaviour
{
    protected override Status Update()
    {
        var lane = MetaDeckCommon.PickRandomLane(RandomnessProvider);
        return lane != null && FirstCard(creepType) is { } card
            ? SummonOrSave(card, lane, MaxDistance(card, lane))
            : Status.Failure;
    }
}

/// <summary>Plays a Wraith in a lane without units.</summary>
public class PlayWraithInEmptyLaneBehaviour : WizardBehaviour
{
    protected override Status Update() => PlayWraith(MetaDeckCommon.PickRandomEmptyLane(Side, EnemySide, RandomnessProvider));
}

/// <summary>Plays a Wraith in a lane where no enemy has a splash attack.</summary>
public class PlayWraithInHealthiestLaneBehaviour : WizardBehaviour
{
    protected override Status Update() => PlayWraith(MetaDeckCommon.PickStrongestLaneWithoutSplash(Side, EnemySide));
}

public class PlayWraithInStrongestLaneBehaviour : WizardBehaviour
{
    protected override Status Update() => PlayWraith(MetaDeckCommon.PickStrongestLane(Side, EnemySide, 1.5f));
}
