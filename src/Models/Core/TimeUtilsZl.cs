using System.Globalization;

namespace Gloamcraft.Models;

/// <summary>Formats time spans in the player's language.</summary>
public static class TimeUtilsZl
{
    private static readonly HashSet<string> FaultyKeys = [];

    /// <summary>Returns the two largest units, for countdowns.</summary>
    public static string GetRemainingTime(TimeSpan timeSpan)
    {
        if (timeSpan.TotalDays >= 1)
            return Format("main_screen_remaining_time_with_days", timeSpan.Days, timeSpan.Hours);
        if (timeSpan.TotalHours >= 1)
            return Format("main_screen_remaining_time_with_hours", timeSpan.Hours, timeSpan.Minutes);
        return timeSpan.TotalMinutes >= 1
            ? Format("main_screen_remaining_time_with_minutes", timeSpan.Minutes, timeSpan.Seconds)
            : Format("main_screen_remaining_time_seconds_only", RoundUp(timeSpan.TotalSeconds));
    }

    /// <summary>Returns only the largest unit. The localized text defines the number of digits for days and hours.</summary>
    public static string GetSignificantRemainingTime(TimeSpan timeSpan)
    {
        if (timeSpan.TotalDays >= 1)
            return Format("remaining_time_significant_days", timeSpan.TotalDays);
        if (timeSpan.TotalHours >= 1)
            return Format("remaining_time_significant_hours", timeSpan.TotalHours);
        return timeSpan.TotalMinutes >= 1
            ? Format("remaining_time_significant_minutes", RoundUp(timeSpan.TotalMinutes))
            : Format("remaining_time_significant_seconds", RoundUp(timeSpan.TotalSeconds));
    }

    public static string GetRemainingTimeColonSeparated(TimeSpan timeSpan)
    {
        var (first, second) = timeSpan.TotalHours >= 1
            ? (timeSpan.Hours, timeSpan.Minutes)
            : (timeSpan.Minutes, timeSpan.Seconds);
        return Format("main_screen_remaining_time_colon_separated", TwoDigits(first), TwoDigits(second));
    }

    /// <summary>Returns minutes and seconds without hours, for example "03:07".</summary>
    public static string ToFormattedString(TimeSpan timeSpan) => TwoDigits(timeSpan.Minutes) + ":" + TwoDigits(timeSpan.Seconds);

    /// <summary>Describes how long ago something happened.</summary>
    public static string GetDescriptiveTime(TimeSpan timespan) => timespan.TotalMilliseconds switch
    {
        < 30_000 => NLocalization.Get("descriptive_time_just_now"),
        < 60_000 => NLocalization.Get("descriptive_time_minut_ago"),
        < 3_600_000 => Ago("descriptive_time_minuts_ago", timespan.TotalMinutes),
        < 7_200_000 => NLocalization.Get("descriptive_time_hour_ago"),
        < 86_400_000 => Ago("descriptive_time_hours_ago", timespan.TotalHours),
        < 172_800_000 => NLocalization.Get("descriptive_time_day_ago"),
        _ => Ago("descriptive_time_days_ago", timespan.TotalDays),
    };

    private static string Ago(string key, double count) =>
        NLocalization.Get(key, [((int)count).ToString(CultureInfo.InvariantCulture)]);

    private static int RoundUp(double value) => (int)MathF.Ceiling((float)value);

    private static string TwoDigits(int value) => value.ToString("00", CultureInfo.InvariantCulture);

    /// <summary>A faulty translation must not break every countdown, so it is logged once and shown unformatted.</summary>
    private static string Format(string key, params object[] values)
    {
        var text = NLocalization.Get(key);
        try
        {
            return string.Format(NLocalization.Numbers, text, values);
        }
        catch (FormatException error)
        {
            if (FaultyKeys.Add(key))
                NLog.FatalError($"The text of '{key}' is no valid format: {text}", error);
            return text;
        }
    }
}
