using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// The battle on screen with its simulator, clock and views. It also provides the few facts about the game that views need.
/// Views only read it.
/// </summary>
public sealed partial class ShownBattle
{
    /// <summary>Equals two seconds. If more ticks run in one frame, the battle is catching up after a connection loss.</summary>
    private const int MostTicksToWatch = 40;

    private readonly ViewScheduler scheduler = new();

    /// <summary>Set when the battle has caught up. Objects that were created and removed during that time get no view.</summary>
    private bool shouldCleanupScheduler;

    /// <summary>Raised after each tick of the simulation.</summary>
    public event Action<BattleSimulator, Tick>? Ticked;

    /// <summary>Raised when the camera's intro movement is about to end.</summary>
    public event Action? IntroEnded;

    /// <summary>The battle to which the views belong. An empty one when no battle is shown.</summary>
    public static ShownBattle Current { get; private set; } = new();

    public Timeline? Timeline { get; private set; }
    public BattleSimulator? Simulator { get; private set; }
    public BattleViewController3D? ViewController { get; private set; }

    /// <summary>The position of the clock between the last tick (0) and the next one (1).</summary>
    public float Interpolation { get; private set; }

    /// <summary>True if at least one tick has run in this frame.</summary>
    public bool HasTicks { get; private set; }

    /// <summary>Stops the clock and the simulation. The views are still updated.</summary>
    public bool IsPaused { get; set; }

    /// <summary>
    /// The parent of all units' health bars. It is destroyed together with the battle's scene. A static field would keep the
    /// whole battle in memory afterwards.
    /// </summary>
    public NRoot HealthBars => field.Alive() ? field : field = HealthBarHudRenderer.CreateRoot();

    /// <summary>True until the player has finished all tutorial battles.</summary>
    public bool IsFirstTimeUser { get; init; }

    /// <summary>Null until the views are notified that the battle has ended.</summary>
    public BattleEndArgs? Result { get; private set; }

    /// <summary>Raised once.</summary>
    public NDelegate Ended { get; } = new();

    public bool IsInitialized => Simulator is { State: not BattleState.NotInitialized };
    public bool HasEnded => Simulator is { State: BattleState.BattleEnded };
    public bool IsSpectating => Simulator is { IsSpectating: true };

    /// <summary>Creates the simulator. Views for its objects are created later, in <see cref="ShowViews"/>.</summary>
    /// <param name="listener">Receives events that are raised while the simulator is being created.</param>
    public BattleSimulator Begin(
        BattleInitializationData data, Timeline timeline, BattleServices services, BattleStateListener? listener)
    {
        Current = this;
        Timeline = timeline;
        CurrentBattle.Shown = Simulator = new BattleSimulator(data, listener, Timeline, scheduler, services);
        shouldCleanupScheduler = Simulator.ReconnectMode;
        return Simulator;
    }

    public void ShowViews()
    {
        ViewController = new BattleViewController3D();
        ActivateNewObjects();
    }

    /// <summary>Creates views for all objects that the simulation has created since the last frame.</summary>
    public void ActivateNewObjects() => ViewController?.ActivateNewBattleViews(scheduler);

    /// <summary>Called every frame. Runs the ticks that are due and then updates the views.</summary>
    public void Update(float frameTime)
    {
        if (Simulator is not { } simulator || Timeline is not { } timeline)
            return;
        HasTicks = false;
        if (!IsPaused)
            TickRealSimulator(simulator, timeline, frameTime);
        // This is checked again, because a tick may have paused the battle.
        if (!IsPaused && !simulator.BattleHasEnded && timeline.TickProvider.LastProvidedTick is { } last)
            Interpolation = Interpolate(timeline.CurrentTime, last.Time);
        if (shouldCleanupScheduler)
            scheduler.FastForward();
        shouldCleanupScheduler = false;
        ViewController?.UpdateView(scheduler);
    }

    public void End(BattleEndArgs result)
    {
        Result = result;
        Ended.Dispatch();
        ViewController?.OnBattleEnded(result);
    }

    /// <summary>Removes everything from the screen. Use a new object for the next battle.</summary>
    public void Close()
    {
        Timeline?.TickProvider.Stop();
        // Another battle may already be on screen.
        if (Current == this)
        {
            CurrentBattle.Shown = null;
            Current = new ShownBattle();
        }
        Clock.Scale = 1;
        ViewPool.Clear();
    }

    internal void EndIntro() => IntroEnded?.Invoke();

    /// <summary>If the next tick is late, the views slow down gradually instead of moving too far ahead.</summary>
    private static float Interpolate(float clockSeconds, long tickMilliseconds)
    {
        var part = (clockSeconds - tickMilliseconds * 0.001f) / (float)Tick.TickDuration;
        return part >= 1 ? MathF.Sqrt(part) : part;
    }

    private void TickRealSimulator(BattleSimulator simulator, Timeline timeline, float frameTime)
    {
        timeline.ApplyTime(frameTime, simulator.CurrentTick);
        var before = simulator.NumberOfTicksDone;
        while (timeline.HasTicksToProvide && !simulator.BattleHasEnded)
        {
            ViewController?.SaveInterpolatedValues();
            HasTicks = true;
            var tick = timeline.ProvideTick();
            simulator.Tick(tick);
            tick.ApplyInteractions(simulator);
            Ticked?.Invoke(simulator, tick);
        }
        shouldCleanupScheduler |= simulator.NumberOfTicksDone - before > MostTicksToWatch;
    }
}
