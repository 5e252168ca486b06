namespace Gloamcraft.Battle;

/// <summary>The idle state in which every minion starts.</summary>
public sealed class SpawnAction : DoNothingCreepAction
{
    public static new readonly SpawnAction Instance = new();

    public override CreepActionType ActionType => CreepActionType.Spawn;
}

/// <summary>Runs a unit's special move a fixed time after it appeared.</summary>
public sealed class SpawnCreepAction : SingleTargetCreepAction
{
    private NFloat startTime;

    public override CreepActionType ActionType => CreepActionType.SpecialMove;

    protected override void Start()
    {
        base.Start();
        startTime = Creep!.TimeSinceInitialization;
    }

    protected override void Execute(NFloat dT)
    {
        base.Execute(dT);
        if (Creep!.TimeSinceInitialization > startTime + Creep.Settings!.SpecialMoveDuration)
            Creep.ExecuteSpawnAction();
    }
}
