namespace Gloamcraft.Framework;

public static class LocalizationStringExtensions
{
    /// <summary>
    /// Letters that some languages capitalise in their own way: the two kinds of i in Turkish, accents in Greek, and commas in
    /// Romanian.
    /// </summary>
    private static readonly Dictionary<string, (string Small, string Capital)> ToUpperReplacements = new()
    {
        ["tr_TR"] = ("ıi", "Iİ"),
        ["el_GR"] = ("άέήίΐόύϋΰώ", "ΑΕΗΙΪΟΥΫΫΩ"),
        ["ro_RO"] = ("țș", "ȚȘ"),
    };

    /// <summary>Converts to capitals by the rules of the given language, independent of the system's settings.</summary>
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
