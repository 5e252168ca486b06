using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>Formats dates and times by the rules of the player's language.</summary>
public static class DateTimeLocalizationExtensions
{
    private static LanguageInfo Language => NLocalization.Instance.CurrentLanguage.LanguageInfo;

    public static string ToLocalizedTimeString(this DateTime moment) =>
        moment.ToString(Language.TimeFormat, CultureInfo.InvariantCulture);

    public static string ToLocalizedDateString(this DateTime moment) =>
        moment.ToString(Language.DateFormat, CultureInfo.InvariantCulture);
}
