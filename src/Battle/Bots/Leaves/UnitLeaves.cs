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

/// <summary>Not on any lane, whatever its name says: on the weakest without a swarm.</summary>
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

    /// <summary>No farther than from where a unit that keeps its distance reaches the far end of the field.</summary>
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

/// <summary>On the first lane that a query has found before.</summary>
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

    /// <summary>Ranged units are pulled back here, and a second time when their place is looked up.</summary>
    private NFloat Distance(CardInfo card, Lane lane)
    {
        if (creepDist == SpawnCreepDist.MinDist)
            return NFloat.Zero;
        var max = MaxDistance(card, lane);
        return MathNFloat.Max(NFloat.Zero, max - UtilThink.RangedCreepPlacementOffset(EnemyCreeps(lane), lane, card, Side, max));
    }
}

/// <summary>On a random lane, whatever its name says.</summary>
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

/// <summary>A Wraith where nobody stands.</summary>
public class PlayWraithInEmptyLaneBehaviour : WizardBehaviour
{
    protected override Status Update() => PlayWraith(MetaDeckCommon.PickRandomEmptyLane(Side, EnemySide, RandomnessProvider));
}

/// <summary>A Wraith where it meets no splash attack.</summary>
public class PlayWraithInHealthiestLaneBehaviour : WizardBehaviour
{
    protected override Status Update() => PlayWraith(MetaDeckCommon.PickStrongestLaneWithoutSplash(Side, EnemySide));
}

public class PlayWraithInStrongestLaneBehaviour : WizardBehaviour
{
    protected override Status Update() => PlayWraith(MetaDeckCommon.PickStrongestLane(Side, EnemySide, 1.5f));
}
