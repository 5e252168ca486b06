using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// A battle on screen: its simulator, its clock and its views, and the little that those know of the game around them. Views
/// only read it.
/// </summary>
public sealed partial class ShownBattle
{
    /// <summary>Two seconds. With more in one frame the battle catches up after a break of the line.</summary>
    private const int MostTicksToWatch = 40;

    private readonly ViewScheduler scheduler = new();

    /// <summary>What came and went while the battle caught up gets no view.</summary>
    private bool shouldCleanupScheduler;

    /// <summary>A step of the simulation is done.</summary>
    public event Action<BattleSimulator, Tick>? Ticked;

    /// <summary>The way of the camera into the field comes to its end.</summary>
    public event Action? IntroEnded;

    /// <summary>The battle that the views belong to: an empty one when there is none.</summary>
    public static ShownBattle Current { get; private set; } = new();

    public Timeline? Timeline { get; private set; }
    public BattleSimulator? Simulator { get; private set; }
    public BattleViewController3D? ViewController { get; private set; }

    /// <summary>Where the clock stands between the last tick (0) and the next (1).</summary>
    public float Interpolation { get; private set; }

    /// <summary>A tick has run in this frame.</summary>
    public bool HasTicks { get; private set; }

    /// <summary>Stops the clock and the simulation; the views go on.</summary>
    public bool IsPaused { get; set; }

    /// <summary>The player has not finished all tutorial battles yet.</summary>
    public bool IsFirstTimeUser { get; init; }

    /// <summary>Null until the views are told of the end.</summary>
    public BattleEndArgs? Result { get; private set; }

    /// <summary>Comes once.</summary>
    public NDelegate Ended { get; } = new();

    public bool IsInitialized => Simulator is { State: not BattleState.NotInitialized };
    public bool HasEnded => Simulator is { State: BattleState.BattleEnded };
    public bool IsSpectating => Simulator is { IsSpectating: true };

    /// <summary>Builds the simulator. Its objects get their views once those are there.</summary>
    /// <param name="listener">Hears of the beginning while the simulator is still being built.</param>
    public BattleSimulator Begin(
        BattleInitializationData data, Timeline timeline, BattleSurroundings surroundings, BattleStateListener? listener)
    {
        Current = this;
        Timeline = timeline;
        CurrentBattle.Shown = Simulator = new BattleSimulator(data, listener, Timeline, scheduler, surroundings);
        shouldCleanupScheduler = Simulator.ReconnectMode;
        return Simulator;
    }

    public void ShowViews()
    {
        ViewController = new BattleViewController3D();
        ActivateNewObjects();
    }

    /// <summary>Gives a view to everything that the simulation has made since the last frame.</summary>
    public void ActivateNewObjects() => ViewController?.ActivateNewBattleViews(scheduler);

    /// <summary>A frame: the ticks that have fallen due, then the views.</summary>
    public void Update(float frameTime)
    {
        if (Simulator is not { } simulator || Timeline is not { } timeline)
            return;
        HasTicks = false;
        if (!IsPaused)
            TickRealSimulator(simulator, timeline, frameTime);
        // Asked again, since a tick may have paused the battle.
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

    /// <summary>Takes everything off the screen. The next battle is another object.</summary>
    public void Close()
    {
        Timeline?.TickProvider.Stop();
        // Another battle may be on screen by now.
        if (Current == this)
            (CurrentBattle.Shown, Current) = (null, new ShownBattle());
        Clock.Scale = 1;
        ViewPool.Clear();
    }

    internal void EndIntro() => IntroEnded?.Invoke();

    /// <summary>Beyond the newest tick the views slow down rather than run away.</summary>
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
