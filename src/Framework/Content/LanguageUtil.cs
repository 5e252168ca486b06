namespace Gloamcraft.Framework;

/// <summary>The language that the player has chosen, and what texts in it need.</summary>
public static partial class LanguageUtil
{
    private const string LanguageIdKey = "CachedLanguageId";
    private const int Arabic = 130, Hebrew = 63, Thai = 138, Japanese = 65;
    private const int SimplifiedChinese = 35, TraditionalChinese = 1035, TaiwanChinese = 37;

    public static bool IsRightToLeftLanguageActive => GetCachedLanguageId() is Arabic or Hebrew;
    public static bool IsArabicLanguageActive => GetCachedLanguageId() == Arabic;
    public static bool IsUserPlayingInThaiLanguage => GetCachedLanguageId() == Thai;
    public static bool IsUserPlayingInChineseLanguage => GetCachedLanguageId() is SimplifiedChinese or TraditionalChinese or TaiwanChinese;

    /// <summary>-1 when none is stored.</summary>
    public static int GetCachedLanguageId()
    {
        var variable = PlayerPrefVariables.GetInt(LanguageIdKey, true);
        return variable.HasValue ? variable.Value : -1;
    }

    public static void SetCachedLanguageId(int id) => PlayerPrefVariables.GetInt(LanguageIdKey, true).Value = id;

    [Shell] public static LanguageInfo GetLanguageInfoById(int id) => new(id, "en_US");

    public static string GetCachedLanguageCode() => GetLanguageInfoById(GetCachedLanguageId()).Code;

    /// <summary>In these scripts a line may end between any two characters.</summary>
    public static bool LanguageCanBreakWords(LanguageInfo language) =>
        language.Id is SimplifiedChinese or TraditionalChinese or TaiwanChinese or Japanese;
}
