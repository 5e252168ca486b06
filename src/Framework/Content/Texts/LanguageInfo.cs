using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>A language that the program knows. There is one instance for each.</summary>
public sealed partial class LanguageInfo
{
    private LanguageInfo(
        int id, string code, string name, string dateFormat, string dateWithYearFormat, string timeFormat = "HH:mm")
    {
        Id = id;
        Code = code;
        Name = name;
        DateFormat = dateFormat;
        DateWithYearFormat = dateWithYearFormat;
        TimeFormat = timeFormat;
    }

    public int Id { get; }

    /// <summary>The language and the country, joined by an underscore.</summary>
    public string Code { get; }

    /// <summary>The name of the language in the language itself.</summary>
    public string Name { get; }

    public string DateFormat { get; }
    public string DateWithYearFormat { get; }
    public string TimeFormat { get; }

    /// <summary>Formats numbers as the language does: "1,400.5" in English, "1.400,5" in Vietnamese.</summary>
    public CultureInfo Numbers => field ??= FindCulture();

    /// <summary>The settings can disable a language.</summary>
    public bool Enabled { get; set; } = true;

    public string GoogleWebInterfaceLanguageCode => Code switch
    {
        "pt_PT" => "pt-PT",
        "pt_BR" => "pt-BR",
        "zh_CN" => "zh-Hans",
        "zh_HK" => "zh-Hant",
        "zh_TW" => "zh_TW",
        "he_IL" => "iw",
        "nb_NO" => "no",
        _ => Code.Split('_')[0],
    };

    private CultureInfo FindCulture()
    {
        try
        {
            return CultureInfo.GetCultureInfo(Code.Replace('_', '-'));
        }
        catch (CultureNotFoundException)
        {
            // Some codes name no real country or language. Wine refuses those.
            return CultureInfo.InvariantCulture;
        }
    }
}
