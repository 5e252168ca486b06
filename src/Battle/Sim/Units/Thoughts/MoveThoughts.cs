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

/// <summary>The code that orders the move sets the target point of the action.</summary>
public sealed class MoveToPointThought : AiThought
{
    public override CreepAction? TryToSetAction() =>
        Creep!.CanMove ? CreepActionFactory<MoveToPointAction>.Create(Creep) : null;
}

/// <summary>Performs the special move while it is pending.</summary>
public sealed class SpecialMoveCreepThough : AiThought
{
    public override CreepAction? TryToSetAction() =>
        Creep!.CanExecuteSpawnAction ? CreepActionFactory<SpawnCreepAction>.Create(Creep) : null;
}
