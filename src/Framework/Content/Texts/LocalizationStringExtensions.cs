namespace Gloamcraft.Framework;

public static class LocalizationStringExtensions
{
    /// <summary>Turkish has two kinds of i, Greek capitals drop their accent, Romanian ones keep their comma.</summary>
    private static readonly Dictionary<string, (string Small, string Capital)> ToUpperReplacements = new()
    {
        ["tr_TR"] = ("ıi", "Iİ"),
        ["el_GR"] = ("άέήίΐόύϋΰώ", "ΑΕΗΙΪΟΥΫΫΩ"),
        ["ro_RO"] = ("țș", "ȚȘ"),
    };

    /// <summary>By the rules of the language, whatever the computer's.</summary>
    public static string ToUpper(this string value, string languageCode)
    {
        if (ToUpperReplacements.TryGetValue(languageCode, out var letters))
        {
            for (var i = 0; i < letters.Small.Length; i++)
                value = value.Replace(letters.Small[i], letters.Capital[i]);
        }
        return value.ToUpperInvariant();
    }
}
