using System.Linq;
using static Gloamcraft.Framework.LanguageInfo;

namespace Gloamcraft.Framework;

/// <summary>Finds the language that the player has chosen, and answers questions about languages.</summary>
public static class LanguageUtil
{
    /// <summary>Languages by the English names that the operating system uses.</summary>
    private static readonly Dictionary<string, LanguageInfo> EngineLanguageMappings = new()
    {
        ["Arabic"] = Arabic,
        ["Bulgarian"] = Bulgarian,
        ["Catalan"] = Catalan,
        ["Chinese"] = SimplifiedChinese,
        ["ChineseSimplified"] = SimplifiedChinese,
        ["ChineseTraditional"] = TraditionalChinese,
        ["Czech"] = Czech,
        ["Danish"] = Danish,
        ["Dutch"] = Dutch,
        ["English"] = AmericanEnglish,
        ["Estonian"] = Estonian,
        ["Finnish"] = Finnish,
        ["French"] = French,
        ["German"] = German,
        ["Greek"] = Greek,
        ["Hebrew"] = Hebrew,
        ["Hungarian"] = Hungarian,
        ["Indonesian"] = Indonesian,
        ["Italian"] = Italian,
        ["Japanese"] = Japanese,
        ["Korean"] = Korean,
        ["Norwegian"] = Norvegian,
        ["Polish"] = Polish,
        ["Portuguese"] = Brasilian,
        ["Romanian"] = Romanian,
        ["Russian"] = Russian,
        ["SerboCroatian"] = Serbian,
        ["Slovak"] = Slovak,
        ["Slovenian"] = Slovenian,
        ["Spanish"] = Spanish,
        ["Swedish"] = Swedish,
        ["Thai"] = Thai,
        ["Turkish"] = Turkish,
        ["Ukrainian"] = Ukrainian,
        ["Vietnamese"] = Vietnamese,
    };

    public static bool IsRightToLeftLanguageActive => IsActive(Arabic) || IsActive(Hebrew);
    public static bool IsArabicLanguageActive => IsActive(Arabic);
    public static bool IsUserPlayingInThaiLanguage => IsActive(Thai);
    public static bool IsUserPlayingInChineseLanguage => IsChinese(GetCachedLanguageId());

    private static LanguageInfo[] Supported => LocalizationSettings.Instance.SupportedLanguages;

    /// <summary>Returns -1 when no language is stored.</summary>
    public static int GetCachedLanguageId()
    {
        var variable = PlayerPrefVariables.GetInt(LocalizationSettings.Instance.LanguageIdPlayerPrefsKey, true);
        return variable.HasValue ? variable.Value : -1;
    }

    public static void SetCachedLanguageId(int id) =>
        PlayerPrefVariables.GetInt(LocalizationSettings.Instance.LanguageIdPlayerPrefsKey, true).Value = id;

    public static string GetCachedLanguageCode() => GetLanguageInfoById(GetCachedLanguageId()).Code;

    public static string GetCachedLanguageCodeShort() => GetCachedLanguageCode()[..2];

    public static string GetGoogleWebInterfaceCashedLanguageCode() =>
        GetLanguageInfoById(GetCachedLanguageId()).GoogleWebInterfaceLanguageCode;

    /// <summary>Returns the supported language with this id, even if it is disabled. The default is American English.</summary>
    public static LanguageInfo GetLanguageInfoById(int id)
    {
        foreach (var language in Supported)
        {
            if (language.Id == id)
                return language;
        }
        return AmericanEnglish;
    }

    public static bool IsLanguageSupported(LanguageInfo language) => language.Enabled && Supported.Contains(language);

    public static LanguageInfo FindBestLanguageBasedOnSystemLanguage() =>
        EngineLanguageMappings.TryGetValue(SystemInformation.Language, out var language) && IsLanguageSupported(language)
            ? language
            : English;

    public static LanguageInfo FindLanguageBasedOnLocale(string? code) =>
        Array.Find(Supported, language => language.Enabled && language.Code == code) ?? English;

    /// <summary>
    /// Returns the languages that the player can choose from. A second script of a language follows the first one.
    /// </summary>
    public static LanguageInfo[] GetSupportedLanguagesSortedById()
    {
        int Place(LanguageInfo language) =>
            language == TraditionalChinese && Supported.Contains(SimplifiedChinese) ? SimplifiedChinese.Id
            : language == Brasilian && Supported.Contains(Portuguese) ? Portuguese.Id
            : language.Id;

        return [.. Supported.Where(language => language.Enabled || IsActive(language)).OrderBy(Place).ThenBy(language =>
            language.Id)];
    }

    /// <summary>Returns the name of the sprite with the language's flag.</summary>
    public static string FlagForLanguage(int id) => "flags-" + id.ToStringLookup();

    /// <summary>Returns whether a line can be broken between any two characters in this language.</summary>
    public static bool LanguageCanBreakWords(int languageId) => IsChinese(languageId) || languageId == Japanese.Id;

    private static bool IsActive(LanguageInfo language) => GetCachedLanguageId() == language.Id;

    private static bool IsChinese(int id) => id == SimplifiedChinese.Id || id == TraditionalChinese.Id || id == TaiwanChinese.Id;
}
