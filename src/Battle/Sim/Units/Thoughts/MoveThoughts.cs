namespace Gloamcraft.Battle;

public sealed class MoveTowardTargetThought : AiThought
{
    public override CreepAction? TryToSetAction() =>
        Creep!.CanMove && Creep.Brain.Target is { } target ? MoveTowardTargetAction.Create(Creep, target) : null;
}

public sealed class MoveStraightForwardThought : AiThought
{
    public override CreepAction? TryToSetAction() =>
        Creep!.CanMove ? CreepActionFactory<MoveStraightForwardAction>.Create(Creep) : null;
}

/// <summary>Whoever orders the move sets the action's point.</summary>
public sealed class MoveToPointThought : AiThought
{
    public override CreepAction? TryToSetAction() =>
        Creep!.CanMove ? CreepActionFactory<MoveToPointAction>.Create(Creep) : null;
}

/// <summary>Performs the special move while the unit owes it.</summary>
public sealed class SpecialMoveCreepThough : AiThought
{
    public override CreepAction? TryToSetAction() =>
        Creep!.CanExecuteSpawnAction ? CreepActionFactory<SpawnCreepAction>.Create(Creep) : null;
}
