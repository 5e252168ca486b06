namespace Gloamcraft.Client;

/// <summary>A countdown to the start or end of the event.</summary>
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

    /// <summary>
    /// Seconds are shown only in the last hour, so before that the text is updated only when the minute changes.
    /// </summary>
    private void OnTick()
    {
        if (TimeLeft.TotalHours is >= 0 and < 1 || Math.Floor(TimeLeft.TotalMinutes) != shownMinutes)
            RefreshTimerLabel();
    }
}
