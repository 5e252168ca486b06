namespace Gloamcraft.Client;

/// <summary>
/// Buttons over an empty battle that play the sounds of wizards, units and spells. Each button runs a console command.
/// </summary>
public sealed class AudioSceneTestUI : SceneBehaviourExtender
{
    private const double SecondsUntilCommand = 0.5;

    private static readonly string[] Spells =
        ["Spell_Fortify", "LavaRift", "ScorchingRay", "Spell_Arrows", "Spell_Tornado", "Spell_Rage"];
    private static readonly string[] WizardActions = Enum.GetNames<BattleCommands.WizardAction>();
    private static readonly string[] UnitActions = ["Walk", "Attack", "Death", "Cheer", "Stun", "Charge", "BrainWash"];

    private static readonly string[][] Units =
    [
        ["HellFiend", "ShieldBearer", "Punisher", "Ninja", "StoneElemental", "Wraith", "Druid", "Treant", "Abomination",
            "FireWitch", "Melee"],
        ["ShapeShifter", "Brute", "GoblinMarksman", "Ranged", "SiegeGoblin", "UndeadWarlord", "SkeletonSwordsman", "Orvessa",
            "Statue"],
    ];

    private string textCommand = "";
    private bool hideAllUI, showSpellsUI, castSpellAsLeftPlayer = true;

    /// <summary>The last command and its result.</summary>
    public string Info { get; private set; } = "";

    private string Side => castSpellAsLeftPlayer ? "LeftPlayer" : "RightPlayer";

    [ExecutableCommand]
    public static void LoadAudioTestScene() => BattleCommands.LoadScene(ScenesZL.Forest.SceneName, () =>
    {
        AddAudioTestingStuff();
        BattleCommands.StartBattle();
    });

    public static void AddAudioTestingStuff() => new SceneObject("TestAudio").AddComponent<AudioSceneTestUI>();

    protected override void EngineAwake()
    {
        if (AudioSystem.IsInitialized)
            return;
        AudioInitializer.Initialize();
        AudioSystem.FullDebugLogging = false;
        AudioSystem.ParameterLogging = false;
        AudioSystem.EventLogging = true;
    }

    protected override void EngineStart() => Cheats.UnlockCards(1);

    protected override void EngineUpdate()
    {
        // At this height the longest row fits on the screen.
        DebugGui.RowHeight = Screen.Width / 36f;
        DrawTopRow();
        if (!hideAllUI && showSpellsUI)
            DrawRow(Spells, "CastSpell", $"{Side} 0 0");
        else if (!hideAllUI)
            DrawActions();
        DebugGui.MoveTo(0, Screen.Height - DebugGui.RowHeight);
        DebugGui.Label(Info);
    }

    private void DrawTopRow()
    {
        textCommand = DebugGui.TextField(textCommand, Screen.Width * 0.3f);
        if (DebugGui.Button("EXECUTE"))
            RunCommand(textCommand);
        DebugGui.Gap(Screen.Width * 0.03f);
        if (!hideAllUI)
            showSpellsUI ^= DebugGui.Button(showSpellsUI ? "SHOW ACTIONS" : "SHOW SPELLS");
        hideAllUI ^= DebugGui.Button(hideAllUI ? "SHOW ALL" : "HIDE ALL");
        castSpellAsLeftPlayer ^= DebugGui.Button(castSpellAsLeftPlayer ? "CAST AS RIGHT" : "CAST AS LEFT");
    }

    private void DrawActions()
    {
        DrawRow(WizardActions, "DoWizardAction");
        DebugGui.Gap(Screen.Width * 0.03f);
        if (DebugGui.Button("RESTART SCENE"))
            LoadAudioTestScene();
        foreach (var row in Units)
            DrawRow(row, "SpawnUnitAtPosition", $"{Side} {(castSpellAsLeftPlayer ? -5 : 5)} 0");
        DrawRow(UnitActions, "DoUnitAction");
    }

    /// <summary>The buttons are hidden before the command runs.</summary>
    private void DrawRow(string[] labels, string command, string arguments = "")
    {
        DebugGui.NextRow();
        foreach (var label in labels)
        {
            if (DebugGui.Button(label))
                RunSoon($"{command} {label} {arguments}".TrimEnd());
        }
    }

    private void RunSoon(string line)
    {
        hideAllUI = true;
        NTimer.Start(SecondsUntilCommand, () => this.OrNull()?.RunCommand(line));
    }

    private void RunCommand(string line) => Info = $"{line}   {DebugMenu.Commands.Run(line).ReplaceLineEndings(" ")}";
}
