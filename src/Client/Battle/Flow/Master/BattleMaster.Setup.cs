using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// Creates a battle in the steps that the scene navigation calls, and removes it.
public sealed partial class BattleMaster
{
    /// <summary>Lowers the ground slightly, so that rings and shadows at height 0 do not flicker.</summary>
    private const float GroundSink = 0.02f;

    public BattleSimulator InitializeBattle(BattleInitializationData battleData)
    {
        // If there is no ticker, the loading of the previous battle was interrupted, and that battle is discarded.
        if (Simulator is { BattleHasEnded: false } running && BattleTicker.Instance.Alive())
        {
            EngineLog.Error("Battle already in progress?");
            return running;
        }
        Clear();
        shown = new ShownBattle { IsFirstTimeUser = !TutorialsModel.Instance.AreAllTutorialBattlesFinished };
        shown.Ticked += OnTicked;
        shown.IntroEnded += OnIntroEnded;
        Serializator = new BattleLogicSerialization(new BattleStateReporter(this));
        SwapPlayers = NVector2.FlipWorldPosition = battleData.RightPlayer is { PlayerType: WizardPlayerType.HumanLocal };
        var services = new BattleServices
        {
            Host = this,
            Events = new BattleEventTracker(),
            TemplateFacts = new ViewTemplateFacts(),
        };
        var timeline = battleData.BuildTimeline();
        timeline.Lagged.Subscribe(AnalyticsZlTracker.Lag);
        return shown.Begin(battleData, timeline, services, listener: this);
    }

    /// <summary>Creates the lanes and the two gates.</summary>
    public void InitializeBattleLayout(BattleInitializationData battleData)
    {
        if (battleData.Settings?.MapSettings is { } map)
            map.InstantiateAll(Simulator!);
        else
            EngineLog.Error("Not found :" + battleData.Id);
    }

    public void InitializeBattleView()
    {
        if (Simulator == null)
        {
            EngineLog.Error("Simulator not initialized, the view can't be initialized.");
            return;
        }
        if (ViewController != null)
        {
            EngineLog.Warning("View already initialized.");
            return;
        }
        ArtSettings.Initialize();
        BespokeEventsController.Initialize(shown.IsFirstTimeUser);
        AudioInitializer.Initialize();
        shown.ShowViews();
    }

    /// <summary>Creates views for all objects that the simulation has created since the last frame.</summary>
    public void ActivateNewObjects() => shown.ActivateNewObjects();

    /// <summary>Combines the static objects of the battleground into a few meshes.</summary>
    public void InitializeBattleGraphics()
    {
        var root = SceneObject.Find("/Root") ?? throw new InvalidOperationException("The battleground has no object \"/Root\".");
        root.Transform.Position -= root.Transform.Up * GroundSink;
        LightingManager.TurnOffAllEngineLights();
        foreach (var merged in StaticRegion.BatchStatic(root, renderer => renderer.GetComponent<IgnoreBatching>() == null))
        {
            if (merged.SharedMaterial?.Shader is { } shader && shader.IsPbrShader())
                merged.SceneObject.AddComponentIfDoesntExist<PBRMaterial>();
        }
    }

    public void StartTicking()
    {
        if (Simulator == null)
            EngineLog.Error("Simulator not initialized, can't start ticking.");
        else
            BattleTicker.CreateBattleTicker();
    }

    /// <summary>A player who returns to a battle may find that it has ended, or may have opened the menu by now.</summary>
    private void OnIntroEnded()
    {
        if (!BattleHasEnded && BattleViewController2D.Instance is not { IsMenuOpen: true })
            BattleEndedPopup.ShowStartBattle();
    }

    /// <summary>Removes the battle.</summary>
    public void Clear()
    {
        shown.Close();
        shown = new ShownBattle();
        Serializator = null;
        Surrendered = IsOutOfSync = serializationFailed = false;
        SwapPlayers = NVector2.FlipWorldPosition = false;
        ServerDeclaredWinner = default;
    }
}
