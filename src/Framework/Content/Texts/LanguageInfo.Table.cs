/*
 * The table holds the shared instances that other code compares by reference, so a language must
 * be taken from here. Each row gives the id, the code, the name, the date without and with the
 * year, and the time, which is "HH:mm" if left out. Being in the table doesn't make a language
 * selectable: LanguageUtil searches only LocalizationSettings.SupportedLanguages, which starts
 * with American English alone.
 */
namespace Gloamcraft.Framework;

/// <summary>Ids are stored on devices and codes are sent to servers, so neither may change.</summary>
public sealed partial class LanguageInfo
{
    /// <summary>Stands for the texts that are shipped with the program.</summary>
    public static readonly LanguageInfo Default = new(-1, "en_DF", "English", "dd/MM", "dd/MM/yyyy");
    /// <summary>
    /// The fallback when the system language or a locale code leads to no enabled, supported
    /// language. An unknown id falls back to AmericanEnglish instead.
    /// </summary>
    public static readonly LanguageInfo English = new(1, "en_GB", "English UK", "dd/MM", "dd/MM/yyyy");
    /// <summary>
    /// The settings neither disable this language nor filter it out, so there is one left to fall
    /// back on. 15:05 is shown as "03:05 PM".
    /// </summary>
    public static readonly LanguageInfo AmericanEnglish = new(11, "en_US", "English", "MM-dd", "MM-dd-yyyy", "hh:mm tt");
    public static readonly LanguageInfo German = new(2, "de_DE", "Deutsch", "dd.MM", "dd.MM.yyyy", "HH.mm");
    public static readonly LanguageInfo Italian = new(3, "it_IT", "Italiano", "dd.MM", "dd.MM.yyyy");
    public static readonly LanguageInfo Spanish = new(4, "es_ES", "Español", "dd-MM", "dd-MM-yyyy");
    public static readonly LanguageInfo Portuguese = new(5, "pt_PT", "Português", "dd/MM", "dd/MM/yyyy");
    public static readonly LanguageInfo French = new(6, "fr_FR", "Français", "dd/MM", "dd/MM/yyyy");
    /// <summary>
    /// The system language "SerboCroatian" leads here, not to Croatian or Bosnian.
    /// </summary>
    public static readonly LanguageInfo Serbian = new(7, "sr_RS", "Srpski", "dd.MM.", "dd.MM.yyyy.");
    public static readonly LanguageInfo Greek = new(56, "el_GR", "Ελληνικά", "dd/MM", "dd/MM/yyyy");
    public static readonly LanguageInfo Polish = new(97, "pl_PL", "Polski", "dd.MM", "dd.MM.yyyy");
    public static readonly LanguageInfo Romanian = new(98, "ro_RO", "Română", "dd.MM", "dd.MM.yyyy");
    public static readonly LanguageInfo Russian = new(99, "ru_RU", "Русский", "dd.MM", "dd.MM.yyyy");
    public static readonly LanguageInfo Ukrainian = new(121, "uk_UA", "Українська", "dd.MM", "dd.MM.yyyy");
    public static readonly LanguageInfo Turkish = new(118, "tr_TR", "Türkçe", "dd.MM", "dd.MM.yyyy");
    /// <summary>
    /// Single letters drop the leading zero: 5 March gives "5.3", where "dd.MM" gives "05.03".
    /// </summary>
    public static readonly LanguageInfo Slovenian = new(106, "sl_SI", "Slovenščina", "d.M", "d.M.yyyy");
    public static readonly LanguageInfo Slovak = new(105, "sk_SK", "Slovenčina", "d.M", "d.M.yyyy");
    /// <summary>
    /// The characters between the numbers are copied as they are, so 5 March 2024 becomes
    /// "2024年03月05日".
    /// </summary>
    public static readonly LanguageInfo Japanese = new(65, "ja_JP", "日本語", "MM/dd", "yyyy年MM月dd日");
    /// <summary>
    /// The system names "Chinese" and "ChineseSimplified" both lead here.
    /// </summary>
    public static readonly LanguageInfo SimplifiedChinese = new(35, "zh_CN", "簡体中文", "M/d", "yyyy年M月d日");
    /// <summary>
    /// Sorted as if its id were 35 when SimplifiedChinese is supported, so the two stand together,
    /// before TaiwanChinese with 37.
    /// </summary>
    public static readonly LanguageInfo TraditionalChinese = new(1035, "zh_HK", "繁體中文", "M/d", "yyyy年M月d日");
    public static readonly LanguageInfo TaiwanChinese = new(37, "zh_TW", "繁體中文", "M/d", "yyyy年M月d日");
    public static readonly LanguageInfo Dutch = new(89, "nl_NL", "Nederlands", "dd-MM", "dd-MM-yyyy");
    public static readonly LanguageInfo Czech = new(41, "cs_CZ", "Čeština", "d.M", "d.M.yyyy");
    public static readonly LanguageInfo Estonian = new(47, "et_EE", "Eesti keel", "d.M.", "d.M.yyyy");
    /// <summary>
    /// Dates are formatted with the invariant culture, so the year is Gregorian and "tt" gives AM
    /// or PM, not Thai text.
    /// </summary>
    public static readonly LanguageInfo Thai = new(138, "th_TH", "ภาษาไทย", "dd/MM", "dd/MM/yyyy", "hh:mm tt");
    public static readonly LanguageInfo Swedish = new(112, "sv_SE", "Svenska", "MM-dd", "yyyy-MM-dd");
    public static readonly LanguageInfo Hebrew = new(63, "he_IL", "עִבְרִית", "dd/MM", "dd/MM/yyyy");
    public static readonly LanguageInfo Croatian = new(40, "hr_HR", "Hrvatski", "d.M.", "d.M.yyyy.");
    public static readonly LanguageInfo Malay = new(136, "ms_MY", "B.M.", "dd/MM", "dd/MM/yyyy");
    public static readonly LanguageInfo Bulgarian = new(26, "bg_BG", "Български", "dd.MM.", "dd.MM.yyyy");
    public static readonly LanguageInfo Bosnian = new(24, "bs_BA", "Bosanski", "dd.MM.", "dd.MM.yyyy.");
    public static readonly LanguageInfo Arabic = new(130, "ar_AR", "العربية", "dd/MM", "dd/MM/yyyy");
    public static readonly LanguageInfo Korean = new(109, "ko_KR", "한국어", "MM/dd", "yyyy년MM월dd일");
    public static readonly LanguageInfo Finnish = new(51, "fi_FI", "Suomi", "dd.MM.", "dd.MM.yyyy", "HH.mm");
    public static readonly LanguageInfo Albanian = new(128, "sq_AL", "Shqip", "dd/MM", "dd/MM/yyyy");
    public static readonly LanguageInfo Hungarian = new(58, "hu_HU", "Magyar", "MM.dd.", "yyyy.MM.dd.");
    public static readonly LanguageInfo Vietnamese = new(129, "vi_VN", "Tiếng Việt", "dd/MM", "dd/MM/yyyy");
    /// <summary>
    /// If the platform knows no culture "sr-PA", Numbers falls back to the invariant culture.
    /// </summary>
    public static readonly LanguageInfo Vetrano = new(1000, "sr_PA", "Holm Vetrano", "dd.MM.", "dd.MM.yyyy.");
    /// <summary>
    /// The system language "Portuguese" leads here, not to pt_PT. In the sorted list it takes place
    /// 5 when Portuguese is supported, and its own id 25 then puts it second.
    /// </summary>
    public static readonly LanguageInfo Brasilian = new(25, "pt_BR", "Português", "dd/MM", "dd/MM/yyyy");
    public static readonly LanguageInfo Indonesian = new(132, "id_ID", "Bahasa Indonesia", "d/M", "d/M/yyyy", "HH.mm");
    public static readonly LanguageInfo Georgian = new(54, "ka_GE", "ქართული ენა", "dd.MM.", "dd.MM.yyyy");
    public static readonly LanguageInfo Norvegian = new(93, "nb_NO", "Norsk", "dd.MM.", "dd.MM.yyyy", "HH.mm");
    public static readonly LanguageInfo Danish = new(42, "da_DK", "Dansk", "MM-dd", "yyyy-MM-dd");
    public static readonly LanguageInfo Catalan = new(213, "ca_ES", "Català", "dd/MM", "dd/MM/yyyy");
    public static readonly LanguageInfo Azerbaijant = new(17, "az_AZ", "Azərbaycan", "MM.dd", "MM.dd.yyyy");
    public static readonly LanguageInfo Macedonian = new(75, "mk_MK", "Македонски", "dd.MM", "dd.MM.yyyy");
    /// <summary>
    /// ChangeLanguage reports success for this one at once, without a download, and the
    /// AvailableLanguages filter keeps it even when its code isn't listed.
    /// </summary>
    public static readonly LanguageInfo ShowKeysLang = new(9999, "xx_XX", "Show Keys", "dd/MM", "dd/MM/yyyy");
}
