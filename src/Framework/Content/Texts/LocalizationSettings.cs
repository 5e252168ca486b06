using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Settings that say which languages are available.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class LocalizationSettings : NSettings<LocalizationSettings>
{
    /// <summary>The folder of the texts that are shipped with the program.</summary>
    public const string DefaultEmbeddedPath = "Localizations";

    public string EmbeddedLocalizationResourcePath { get; protected set; } = DefaultEmbeddedPath;

    public string LanguageIdPlayerPrefsKey { get; protected set; } = "CachedLanguageId";

    [System.Text.Json.Serialization.JsonIgnore]
    public LanguageInfo[] SupportedLanguages { get; protected set; } = [LanguageInfo.AmericanEnglish];

    /// <summary>The codes of languages that can't be chosen any more. They stay known for players who already use them.</summary>
    public List<string> LanguagesToRemove
    {
        set
        {
            foreach (var language in SupportedLanguages.Where(language =>
                language != LanguageInfo.AmericanEnglish && value.Contains(language.Code)))
            {
                language.Enabled = false;
            }
        }
    }

    /// <summary>The codes of the only languages that can be chosen besides English.</summary>
    public List<string> AvailableLanguages
    {
        set => SupportedLanguages = Array.FindAll(SupportedLanguages, language =>
            value.Contains(language.Code) || language == LanguageInfo.AmericanEnglish || language == LanguageInfo.ShowKeysLang);
    }
}
