using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using static Gloamcraft.Game.Tests.BattlePlay;
using static Gloamcraft.Game.Tests.Trial;

namespace Gloamcraft.Game.Tests;

internal static partial class Trials
{
    private const string Forward = "Gloamcraft.Battle.MoveStraightForwardThought";

    private static BattleLogicController Field => Master.Simulator!.Controller;
    private static Creep? Unit => Field.FindUnitById(Id) as Creep;
    private static BattleSpellcastingController Hand => BattleSpellcastingController.Instance!;
    private static long Minions => Field.AllCreeps.Count(creep => !creep.IsWizardly);

    public static Trial[] InBattle =>
    [
        Says("ListAllUnits", "^ERROR: Battle not started$"), Says("GetHealth 1", "^-1$"), Begins("StartBattle"),
        Spawns("SpawnUnit Brute LeftPlayer -3 0"), Says("ListAllUnits", @"Brute LeftPlayer \d+\n"),
        Changes("BrainWashCreep #", () => Unit!.CurrentAction?.GetType()).After(play => play.Step(1)),
        Makes("MoveUnit # -4 0", () => (float)Unit!.Position.x == -4), Says("MoveUnit 99999 0 0", "^ERROR: Unit not found$"),
        Changes("SetHealth # 10", () => Unit!.CurrentHealth), Says("GetHealth #", @"^(10|9\.9)"),
        Makes("SetHealthToMax #", () => Unit!.CurrentHealth == Unit.MaxHealth),
        Says("GetAttackDamage #", @"^[1-9]"), Walks($"AddThought {Forward} 5"), Stands("BrainWashCreeps"),
        Walks($"AddThoughtToCreep {Forward} 5 #"), Stands("DoUnitAction Reset"), Walks("DoUnitAction Walk"),
        Stands("DoUnitAction BrainWash"),
        Changes("RestoreCreepBrains", () => Unit!.Position.x),
        Makes("OrderMove # 3 0", () => Unit!.CurrentAction is MoveToPointAction walk && (float)walk.TargetPoint.x == 3)
            .After(SendToAPoint),
        Says("AddThought System.String 1", "^ERROR: Thought System.String not found.$"),
        Makes("PutSpellOnUnit Spell_Rage LeftPlayer #", () => Unit!.ActiveSpells.Count > 0),
        Makes("KillAllSpells", () => Field.AllSpells.Count == 0),
        Makes("CastSpellOnValidUnit Spell_Rage", () => Unit!.ActiveSpells.Count > 0), Spawns("SpawnUnit Treant LeftPlayer -3 0"),
        Changes("CastSpellOnUnit Meteor RightPlayer #", () => Unit?.CurrentHealth),
        Spawns("SpawnTestUnit Melee"), Makes("KillUnit #", () => Unit == null), Spawns("SpawnTestUnit Ninja"),
        Makes("KillUnitAndSpawnGrave #", () => Field.AllBattleObjects.OfType<Grave>().Any()),
        Spawns("SpawnUnitAtPosition Melee RightPlayer 3 0"), Adds("SpawnUnitCircle Melee RightPlayer 4", 4, () => Minions),
        Makes("KillMinions", () => Minions == 0), Says("DoUnitAction Walk", "summong it"),
        Makes("CastSpell SpawnUnit_Brute LeftPlayer -3 0", () => Minions == 1), Adds("DoUnitAction Attack", 1, () => Minions),
        Makes("DoUnitAction Stun", () => Field.AllSpells.Exists(spell => spell is LightningSpell)),
        Adds("DoUnitAction Death", -1, () => Minions),
        Makes("CreateSpawner Melee LeftPlayer -4 0", () => Field.AllBattleObjects.OfType<Spawner>().Any()),
        Makes("KillEverything", () => !Field.AllBattleObjects.OfType<Spawner>().Any()), Spawns("SpawnTestUnit Melee"),
        Makes("ClearAllBattleObjects", () => Minions == 0),
        Makes("MillionHealthCastle LeftPlayer", () => (float)Field.LeftPlayerWizardCreep!.CurrentHealth > 1e9f),
        Spawns("SpawnWizard Pyromancer RightPlayer 4 0"), Spawns("SpawnTestWizard Paragon"),
        Changes("FlipBattlefield", () => NVector2.FlipWorldPosition),
        Changes("FlipBattlefield", () => NVector2.FlipWorldPosition),
        Changes("SetSpellsLevel 3", () => BattleCommands.SpellLevel),
        Changes("SetSpellsResistance 0.5", () => BattleCommands.SpellResist),
        Logs("WriteLocalizationsForSpell Meteor", "Meteor").After(play => play.Expect("Falls where")),
        Makes("Cheat", () => Master.Simulator!.IsUserWinner),
        Begins("RunOfflineBattle"), Changes("GrantMana 2", () => Master.UserPlayer!.Mana),
        Makes("GreedIsGood", () => Master.UserPlayer!.Mana > 11),
        Changes("EnableWizardAI false", () => Models.Game.GeneralSettings!.WizardAIEnabled),
        Makes("EnableWizardAI true", () => Models.Game.GeneralSettings!.WizardAIEnabled),
        Makes("UpdateCardList", () => Hand.CardInHandList.DataProvider != null)
            .After(_ => Hand.CardInHandList.DataProvider = null),
        Begins("TestAllSpells"), Begins("TestVFX"), Begins("LoadPractice"),
        Changes("ReloadSpellSettings", () => SpellTypeUtil.SpellSettings(SpellType.Meteor, new LevelInfo(3))),
        Makes("RunAutomatedBattles 2", () => AutomatedBattleAI.IsRunning).After(Leave),
        Bare("LoadScene Desert").After(WatchSeries), Bare("Forest"),
        Makes("LoadBattleUIScene", Exists<BattleSpellcastingController>),
        Makes("BattleInitializeLogic", () => Master.Simulator != null), Makes("BattleInitializeView", Exists<WizardView>),
        Makes("BattleStartTicking", () => Master.BattleHasStarted),
        Makes("DisposeEverything", () => Master.ViewController!.GetCreepView(Field.LeftPlayerWizardCreep) is null),
        Makes("LoadAudioTestScene", Exists<AudioSceneTestUI>), Spawns("SpawnUnitAtPosition HellFiend LeftPlayer -5 0"),
        Gestures("Attack", "Attack"), Gestures("CastCommon", "Conjure"), Gestures("CastRare", "Twirl"),
        Gestures("CastEpic", "Summon"), Gestures("CastLegendary", "Summon"),
        Makes("DoUnitAction Cheer", () => Master.BattleHasEnded).After(play => play.BattleStarted()), Bare("Forest"),
        Says("CastSpell Meteor LeftPlayer 0 0", "^$"),
        Makes("DoWizardAction Death", () => Master.BattleHasEnded && !Master.Simulator!.IsUserWinner)
            .After(play => play.BattleStarted()),
        Bare("Forest"),
        .. Rendering,
        Sounds("UnloadAudio", ear => ear.Unloaded.Count > 0).After(_ => LoadBattleSounds()),
        Sounds("DoEmote Paragon 1 true", ear => ear.Events.Contains("WIZARDS_VO_PARAGON_EMOTE_WELL_PLAYED_P2")),
    ];

    /// <summary>Commands that only read something, or change only what this client shows.</summary>
    private static readonly string[] AllowedOnline =
    [
        "ListAllUnits", "GetHealth", "GetAttackDamage", "GetRandomSpell", "GetSpellsArray", "WriteLocalizationsForSpell",
        "SetSpellsLevel", "SetSpellsResistance", "UpdateCardList", "UnloadAudio", "DeleteAllCameras", "BatchRoot", "DoEmote",
    ];

    /// <summary>All other commands for battles are refused in online battles.</summary>
    public static Trial[] Online =>
    [
        .. InBattle.Where(trial => !trial.IsRefusal).Select(trial => trial.Line.Replace("#", "1"))
            .Where(line => DebugMenu.Commands.Resolve(line) is { } command
                && command.FullName.StartsWith(nameof(BattleCommands)) && !AllowedOnline.Contains(command.Name))
            .Concat(["SetTimeScale 2", "LoadAudioTestScene"]).Select(line => Says(line, "^ERROR: Not in an online battle")),
        Says("ListAllUnits", "LeftPlayer"),
    ];

    private static Trial Begins(string line) =>
        new(line, (play, answer) => answer == "" && play.BattleStarted().Step(1) != null) { Before = Leave };

    private static Trial Bare(string line) =>
        new(line, (play, _) => play.Step(1) != null && Master.Simulator == null && line.EndsWith(Play.Scene!));

    private static Trial Spawns(string line) => new(line, (_, answer) => answer == $"{Id}" && Unit != null);

    private static Trial Gestures(string action, string state)
    {
        bool IsIn(string name) =>
            Master.ViewController!.GetWizard(Protocol.CreepOwner.LeftPlayer).Animator!.CurrentState().IsName(name);
        return Makes("DoWizardAction " + action, () => IsIn(state))
            .After(play => play.Until(() => IsIn("Idle"), "the wizard to rest"));
    }

    private static void SendToAPoint(Play play)
    {
        BattleCommands.BrainWashCreep(Id);
        BattleCommands.AddThoughtToCreep("Gloamcraft.Battle.MoveToPointThought", 100, Id);
        play.Until(() => Unit!.CurrentAction is MoveToPointAction, "the unit to set off");
    }

    private static void LoadBattleSounds()
    {
        AudioResourcesLoader.AlwaysLoadAll = false;
        AudioResourcesLoader.LoadBattleSounds(WizardType.Paragon, WizardType.Paragon, "Forest");
    }

    private static Trial Walks(string line) => Makes(line, () => Unit!.CurrentAction is MoveStraightForwardAction);

    private static Trial Stands(string line) =>
        Makes(line, () => Unit!.CurrentAction is not MoveStraightForwardAction).After(play => play.Step(1));

    private static void Leave(Play play)
    {
        if (Master.Simulator is null)
            return;
        BattleCommands.Cheat();
        play.Step(5);
        NavigationZL.Instance.LeaveBattle();
        play.IsBackInMenu();
    }

    /// <summary>Checks that cards are played automatically in each battle, and then kills the opponent to save time.</summary>
    private static void WatchSeries(Play play)
    {
        for (var i = 0; i < 2; i++)
        {
            play.BattleStarted().Until(() =>
                Field.AllCreeps.Exists(creep => creep is Minion { Owner: Protocol.CreepOwner.LeftPlayer }), "a unit");
            play.Win().Wait("MainMenu");
        }
        play.Until(() => !AutomatedBattleAI.IsRunning, "the series to end");
    }
}
