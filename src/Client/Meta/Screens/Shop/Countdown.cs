namespace Gloamcraft.Client;

/// <summary>Spares a countdown that is looked at every second from writing the same words again.</summary>
public struct Countdown
{
    private (double Seconds, LanguageInfo Language)? shown;

    /// <summary>Whether the time reads differently than last time. From an hour on, no seconds are shown.</summary>
    public bool Advance(TimeSpan left)
    {
        var last = shown;
        shown = (Math.Ceiling(left.TotalHours >= 1 ? Math.Floor(left.TotalMinutes) * 60 + 60 : left.TotalSeconds),
            NLocalization.Instance.CurrentLanguage.LanguageInfo);
        return shown != last;
    }
}
