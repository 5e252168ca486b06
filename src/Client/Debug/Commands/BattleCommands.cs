using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Commands for testing battles. Commands that change a battle are refused if other peers simulate it too.</summary>
public static partial class BattleCommands
{
    private const int TestHealth = 30000;

    private static BattleMaster Master => BattleMaster.Instance;

    /// <summary>The current battle if it may be changed, or null if there is none.</summary>
    private static BattleSimulator? Running
    {
        get
        {
            RefuseOnline();
            return Master.Simulator;
        }
    }

    /// <summary>Starts the test battle if there is none.</summary>
    private static BattleLogicController Field
    {
        get
        {
            if (Running == null)
                StartBattle();
            return Running?.Controller ?? throw new CommandException("The test battle is loading. Try again when it has begun.");
        }
    }

    private static bool IsOnBattleground => NavigationZL.Instance.IsOnBattleScene;

    public static void RefuseOnline()
    {
        if (Master.Simulator?.BattleData is { } battle && (battle.GameType.IsOnline() || battle.IsReplay))
            throw new CommandException("Not in an online battle or a replay.");
    }

    /// <summary>On an empty battleground the battle starts immediately, and otherwise through the waiting screen.</summary>
    [ExecutableCommand]
    public static void StartBattle()
    {
        if (Running != null)
            return;
        if (!IsOnBattleground)
        {
            TestBattles.Start(TestBattleData());
            return;
        }
        LoadBattleUIScene();
        BattleInitializeLogic();
        BattleInitializeView();
        BattleStartTicking();
        MainThreadInvoker.InvokeAfterFrames(2, () => BattleSpellcastingController.Instance?.CardScaler.VisibleAndEnabled = false);
    }

    [ExecutableCommand]
    public static void LoadBattleUIScene()
    {
        RefuseOnline();
        NSceneManager.Instance.LoadScene(ScenesZL.BattleGui.SceneFileName, LoadSceneMode.Additive);
    }

    [ExecutableCommand]
    public static void BattleInitializeLogic()
    {
        if (Running != null || !IsOnBattleground)
            throw new CommandException("This takes a battleground without a battle, such as 'Forest' loads.");
        var battle = TestBattleData();
        Master.InitializeBattle(battle);
        Master.InitializeBattleLayout(battle);
    }

    [ExecutableCommand]
    public static void BattleInitializeView()
    {
        RefuseOnline();
        Master.InitializeBattleView();
    }

    [ExecutableCommand]
    public static void BattleStartTicking()
    {
        RefuseOnline();
        Master.StartTicking();
    }

    [ExecutableCommand]
    public static void FlipBattlefield()
    {
        RefuseOnline();
        NVector2.FlipWorldPosition = !NVector2.FlipWorldPosition;
    }

    [ExecutableCommand]
    public static void ReloadSpellSettings()
    {
        RefuseOnline();
        Game.Settings.ResetSpellData();
        foreach (var card in Master.UserPlayer?.Deck.CardList ?? [])
            card.Settings = SpellTypeUtil.SpellSettings(card.SpellType, card.LevelInfo);
    }

    [ExecutableCommand]
    public static void UnloadAudio() => AudioResourcesLoader.UnloadBattleSounds();

    [ExecutableCommand]
    public static void UpdateCardList() => BattleSpellcastingController.Instance?.UpdateCardsList();

    /// <summary>Keeps the GUI's camera, because the scene may be a screen.</summary>
    [ExecutableCommand]
    public static void LoadScene(string sceneName) => LoadScene(sceneName, static () => { });

    [ExecutableCommand]
    public static void Forest() => LoadScene(ScenesZL.Forest.SceneName);

    /// <summary>Deletes the GUI's cameras. The next scene or console that opens creates a new one.</summary>
    [ExecutableCommand]
    public static void DeleteAllCameras()
    {
        foreach (var camera in CameraBookkeeper.AllCameras.ToList())
        {
            if (camera.GetComponent<CameraEventManager>() != null)
                EngineObject.Destroy(camera.SceneObject);
        }
    }

    [ExecutableCommand]
    public static void EnableWizardAI(bool enabled)
    {
        RefuseOnline();
        Game.GeneralSettings!.WizardAIEnabled = enabled;
    }

    [ExecutableCommand]
    public static void GreedIsGood()
    {
        Running?.UserPlayer?.ManaTimer.MaxMana += 100;
        GrantMana(1000);
    }

    [ExecutableCommand]
    public static void GrantMana(int amount) => Running?.UserPlayer?.Mana += amount;

    [ExecutableCommand]
    public static string BatchRoot()
    {
        Master.InitializeBattleGraphics();
        return "Root batched";
    }

    /// <summary>A wizard's voice depends on the player's level.</summary>
    [ExecutableCommand]
    public static void DoEmote(WizardType wizard, GuiAudioSettingsZL.EmoteType emote, bool P2)
    {
        var experience = P2 ? 10000 : 1;
        var level = Game.Settings.LevelSettings!.ConvertExperienceToLevel(experience);
        UserModel.Instance.Initialize(new WizardLoginResponse { userInfo = new() { experience = experience, level = level } });
        AudioSystem.PostEvent(AudioEventsCache.GetVOWizardEmote(wizard, emote));
    }

    /// <summary>A scene that the navigation does not know is treated as a battleground. Any previous battle is removed.</summary>
    internal static void LoadScene(string sceneName, Action onLoaded)
    {
        RefuseOnline();
        var scene = ScenesZL.GetScene(sceneName) ?? new SceneInfoZL(sceneName, ScenesZL.Forest.SceneID, true);
        SceneManagerZL.MakeSureAssetBundleIsLoadedForScene(scene.SceneFileName);
        if (!Platform.Scenes.Exists(scene.SceneFileName))
            throw new CommandException($"There is no scene '{sceneName}'.");
        GuiCommands.ClosePopup();
        NavigationZL.Instance.LoadScene(scene, sync: true, onComplete: () =>
        {
            BattleModel.Instance.ClearActiveBattleStarter();
            Master.Clear();
            onLoaded();
        });
    }

    private static BattleInitializationData TestBattleData()
    {
        var battle = TestBattles.Between(
            TestPlayer("Hooman", WizardPlayerType.HumanLocal), TestPlayer("Le Bot", WizardPlayerType.Test),
            Game.Settings.OnlineBattleSettings!);
        battle.BattlegroundName = ScenesZL.Forest.SceneName;
        return battle;
    }

    private static PlayerInitializationData TestPlayer(string name, WizardPlayerType type) => new()
    {
        Wizard = new WizardInfo(WizardType.Paragon),
        UserInfo = new UserInfo(123, name, avatarId: 1, emblemId: 0, level: 8),
        PlayerType = type,
        WizardHealth = TestHealth,
    };
}
