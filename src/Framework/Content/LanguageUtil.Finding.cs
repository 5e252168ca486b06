/*
 * Neither the system language nor the given code affects the result: both lookups ask
 * GetLanguageInfoById for id 0.
 */
namespace Gloamcraft.Framework;

public static partial class LanguageUtil
{
    private const int English = 0;

    [Shell] public static LanguageInfo FindBestLanguageBasedOnSystemLanguage() => GetLanguageInfoById(English);

    /// <summary>The default language for an unknown code.</summary>
    [Shell] public static LanguageInfo FindLanguageBasedOnLocale(string? code) => GetLanguageInfoById(English);
}
