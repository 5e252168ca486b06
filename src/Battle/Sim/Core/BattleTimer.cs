namespace Gloamcraft.Battle;

public enum TimerStatus
{
    Ticking = 0,
    Stopped = 1,
}

/// <summary>A periodic timer that its owner ticks. It fires at most once per tick and keeps its overshoot.</summary>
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
            // Also after an error: it would return in every tick, and peers would draw differently.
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

    /// <summary>The running countdown keeps its value.</summary>
    public void UpdateTickPeriod(NFloat newPeriod) => Period = newPeriod;
}

/// <summary>Draws each next period from chances of its own, so that it takes none of the battle's.</summary>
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
