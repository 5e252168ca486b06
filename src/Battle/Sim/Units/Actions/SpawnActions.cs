namespace Gloamcraft.Battle;

/// <summary>The idle action with which every summoned unit starts.</summary>
public sealed class SpawnAction : DoNothingCreepAction
{
    public static new readonly SpawnAction Instance = new();

    public override CreepActionType ActionType => CreepActionType.Spawn;
}

/// <summary>Performs a unit's special move after a fixed time.</summary>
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
