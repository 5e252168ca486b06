namespace Gloamcraft.Client;

/// <summary>Checks every second whether the text of a countdown has changed, to avoid unnecessary updates.</summary>
public struct Countdown
{
    private (double Seconds, LanguageInfo Language)? shown;

    /// <summary>
    /// Returns true if the displayed text has changed since the last call. For one hour or more, seconds are not displayed.
    /// </summary>
    public bool Advance(TimeSpan left)
    {
        var last = shown;
        shown = (Math.Ceiling(left.TotalHours >= 1 ? Math.Floor(left.TotalMinutes) * 60 + 60 : left.TotalSeconds),
            NLocalization.Instance.CurrentLanguage.LanguageInfo);
        return shown != last;
    }
}
