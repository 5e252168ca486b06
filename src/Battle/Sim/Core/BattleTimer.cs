namespace Gloamcraft.Battle;

public enum TimerStatus
{
    Ticking = 0,
    Stopped = 1,
}

/// <summary>
/// A periodic timer that its owner updates every tick. It fires at most once per tick and carries over the excess time.
/// </summary>
public abstract class PeriodicBattleTimer(NFloat firstDelay, Action? timerAction)
{
    public NFloat TimeUntilNextProc { get; set; } = firstDelay;
    public NFloat TimeSinceLastProc { get; set; }
    public TimerStatus Status { get; private set; }

    protected abstract NFloat ProgressPeriod { get; }

    protected abstract NFloat NextPeriod();

    public NFloat CurrentStepProgress => NFloat.One - TimeUntilNextProc / ProgressPeriod;

    public void Stop() => Status = TimerStatus.Stopped;

    public void Resume() => Status = TimerStatus.Ticking;

    public void Tick(NFloat dT)
    {
        if (Status == TimerStatus.Stopped)
            return;
        TimeSinceLastProc += dT;
        TimeUntilNextProc -= dT;
        if (TimeUntilNextProc > NFloat.Zero)
            return;
        try
        {
            timerAction?.Invoke();
        }
        finally
        {
            // The next period also starts after an exception. Otherwise the exception would repeat in every tick, and this peer
            // would draw different random numbers.
            TimeUntilNextProc += NextPeriod();
            TimeSinceLastProc = NFloat.Zero;
        }
    }
}

public sealed class BattleTimer(NFloat period, NFloat firstDelay, Action? timerAction)
    : PeriodicBattleTimer(firstDelay, timerAction)
{
    public BattleTimer(NFloat period, Action? timerAction) : this(period, period, timerAction)
    {
    }

    public NFloat Period { get; set; } = period;

    protected override NFloat ProgressPeriod => Period;

    protected override NFloat NextPeriod() => Period;

    /// <summary>Changes the period from the next firing on. The current countdown is not changed.</summary>
    public void UpdateTickPeriod(NFloat newPeriod) => Period = newPeriod;
}

/// <summary>
/// Draws the length of each period from its own random generator, so that it does not change the battle's random sequence.
/// </summary>
public sealed class StochasticBattleTimer(NFloat periodStart, NFloat periodEnd, NFloat firstDelay, Action? timerAction, int seed)
    : PeriodicBattleTimer(firstDelay, timerAction)
{
    private readonly RandomnessProvider randomnessProvider = new(seed);

    public StochasticBattleTimer(NFloat periodStart, NFloat periodEnd, Action? timerAction, int seed)
        : this(periodStart, periodEnd, periodStart, timerAction, seed)
    {
    }

    public NFloat PeriodStart { get; set; } = periodStart;
    public NFloat PeriodEnd { get; set; } = periodEnd;

    protected override NFloat ProgressPeriod => PeriodStart;

    protected override NFloat NextPeriod() => randomnessProvider.Range(PeriodStart, PeriodEnd);

    public void UpdateTickPeriod(NFloat start, NFloat end)
    {
        PeriodStart = start;
        PeriodEnd = end;
    }
}
