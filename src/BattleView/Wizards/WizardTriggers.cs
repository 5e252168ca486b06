namespace Gloamcraft.BattleView;

/// <summary>What a wizard's view tells the state machine of its figure.</summary>
public static class WizardTriggers
{
    public const string Spawn = "spawn";
    public const string BasicAttack = "basicAttack";
    public const string ExitAttack = "exitAttack";
    public const string CastCommon = "castSpellCommon";
    public const string CastDirectional = "castSpellDirectional";
    public const string CastRare = "castSpellRare";
    public const string CastEpic = "castSpellEpic";
    public const string CastSpawner = "castSpawner";
    public const string Death = "death";
    public const string Cheer = "cheer";

    /// <summary>A number from -1 to 1, across the lanes.</summary>
    public const string AttackDirection = "attackDirection";

    /// <summary>A number from -1 for the weary, who are losing, to 1 for the sure of victory.</summary>
    public const string Mood = "mood";

    public static IReadOnlyList<string> All { get; } =
        [Spawn, BasicAttack, ExitAttack, CastCommon, CastDirectional, CastRare, CastEpic, CastSpawner, Death, Cheer,
            AttackDirection, Mood];
}
