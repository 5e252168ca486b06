namespace Gloamcraft.Client;

/// <summary>Counts down to the event's start or end.</summary>
public sealed class LiveEventTimerLabel : LiveEventRendererBase
{
    private double shownMinutes;

    private static TimeSpan TimeLeft => Model.EventCanStart ? Model.TimeUntilEventEnds : Model.TimeUntilEventStarts;

    public void RefreshTimerLabel()
    {
        shownMinutes = Math.Floor(TimeLeft.TotalMinutes);
        MainLabel!.Label!.Text = LiveEventUtil.TimerString;
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, OnTick);
        SafeSubscribe(NLocalization.Instance, NLocalization.LanguageChanged, RefreshTimerLabel);
    }

    protected override void OnModelUpdated() => RefreshTimerLabel();

    /// <summary>Only the last hour shows seconds: until then there is no new text to make.</summary>
    private void OnTick()
    {
        if (TimeLeft.TotalHours is >= 0 and < 1 || Math.Floor(TimeLeft.TotalMinutes) != shownMinutes)
            RefreshTimerLabel();
    }
}
