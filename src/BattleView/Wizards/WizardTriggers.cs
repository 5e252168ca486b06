namespace Gloamcraft.BattleView;

/// <summary>The parameters that a wizard's view sets in the state machine of the model.</summary>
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

    /// <summary>A number from -1 to 1 for the direction across the lanes.</summary>
    public const string AttackDirection = "attackDirection";

    /// <summary>A number from -1 for a wizard who is losing to 1 for one who is winning.</summary>
    public const string Mood = "mood";

    public static IReadOnlyList<string> All { get; } =
        [Spawn, BasicAttack, ExitAttack, CastCommon, CastDirectional, CastRare, CastEpic, CastSpawner, Death, Cheer,
            AttackDirection, Mood];
}
