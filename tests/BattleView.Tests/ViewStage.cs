using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Playthrough;

namespace Gloamcraft.BattleView.Tests;

/// <summary>A battle with the game's own views, without login, battleground or hand. It records every sound.</summary>
internal sealed class ViewStage : IDisposable, IBattleHost, BattleStateListener
{
    public const float Frame = 1f / 50;

    private readonly AudioEventRecorder recorder = new();
    private readonly ShownBattle shown = new();

    /// <param name="bots">The type of deck with which bots play both sides. If it is null, nobody casts anything.</param>
    public ViewStage(MetaDeckType? bots = null, bool userOnTheRight = false)
    {
        Host = TestHost.Start(start: ViewProgram.Start);
        try
        {
            SetUp(bots, userOnTheRight);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    private void SetUp(MetaDeckType? bots, bool userOnTheRight)
    {
        AudioSystem.Terminate();
        AudioSystem.Initialize(recorder);
        new SceneObject("Camera").AddComponent<Camera>().IsMain = true;
        var data = Data(bots);
        if (bots == null)
            (userOnTheRight ? data.RightPlayer : data.LeftPlayer)!.PlayerType = WizardPlayerType.HumanLocal;
        ArtSettings.Initialize();
        NVector2.FlipWorldPosition = userOnTheRight;
        var services = new BattleServices { Host = this, TemplateFacts = new ViewTemplateFacts() };
        shown.Begin(data, new OfflineTimeline(new OfflineTickProvider(data)), services, listener: this);
        data.Settings.MapSettings!.InstantiateAll(shown.Simulator!);
        BattleResourcesLoader.Load(shown.Simulator, shown.ShowViews);
        Host.Step(frames: 3);
    }

    public static WizardPlayer? User => ShownBattle.Current.Simulator!.UserPlayer;

    public TestHost Host { get; }

    public BattleLogicController Battle => shown.Simulator!.Controller;

    public BattleViewController3D Views => shown.ViewController!;

    /// <summary>The source for damage that no unit causes.</summary>
    public BaseBattleObject Fate => shown.Simulator!.RightPlayer!;

    public List<string> Sounds => recorder.Events;

    /// <summary>The names of the effects that are in use.</summary>
    public string[] Effects => [.. SceneObject.FindComponents<VfxPoolingData>()
        .Where(data => data is { IsIdle: false, ParentPool: null }).Select(data => data.Name)];

    public static BattleInitializationData Data(MetaDeckType? bots)
    {
        var rules = SettingsProvider.DefaultProvider.OnlineBattleSettings!;
        var deck =
            ClientSettingsProvider.PracticeSettings!.practiceOpponents.First(known => bots == null || known.DeckType == bots);
        PlayerInitializationData Side() => new(deck.Build(4, 0), rules)
        {
            PlayerType = bots == null ? WizardPlayerType.Test : WizardPlayerType.Ai,
            AiBrain = rules.Brain,
        };
        return new("views", BattleType.SinglePlayer, Side(), Side(), rules, null, 0, false) { BattlegroundName = "Forest" };
    }

    public static int Hash(BattleSimulator simulator)
    {
        var writer = new HashCodeStreamWriterZl();
        writer.Write(simulator.Controller);
        return writer.CurrentHash;
    }

    public Creep Summon(UnitType type, float x, bool left = true, int lane = 0) =>
        Battle.SpawnCreep(type, left ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer, new NVector2(x, lane))!;

    public MinionView ViewOf(Creep creep) => Views.GetMinionView(creep)!;

    public void Run(float seconds, float frame = Frame)
    {
        for (var passed = frame / 2; passed < seconds; passed += frame)
        {
            shown.Update(frame);
            Host.Step(frame);
        }
    }

    public void Until(Func<bool> isSo)
    {
        for (var frames = 0; !isSo(); frames++)
        {
            Assert.True(frames < 3000, "It never came about.");
            Run(Frame);
        }
    }

    BattleSimulator? IBattleHost.Simulator => shown.Simulator;

    float IBattleHost.Interpolation => shown.Interpolation;

    bool IBattleHost.SwapPlayers => NVector2.FlipWorldPosition;

    CreepOwner IBattleHost.UserPlayerOwner => shown.Simulator?.UserPlayerOwner ?? CreepOwner.UndefinedCreepOwner;

    void BattleStateListener.BattleInitialized()
    {
    }

    void BattleStateListener.BattleStarted()
    {
    }

    void BattleStateListener.BattleEnded(CreepOwner winner) => shown.End(new BattleEndArgs(shown.Simulator!, winner));

    public void Dispose()
    {
        shown.Close();
        NVector2.FlipWorldPosition = false;
        AudioSystem.Terminate();
        Host.Dispose();
    }
}
