using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Which languages there are.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class LocalizationSettings : NSettings<LocalizationSettings>
{
    /// <summary>The folder of the texts that come with the program.</summary>
    public const string DefaultEmbeddedPath = "Localizations";

    public string EmbeddedLocalizationResourcePath { get; protected set; } = DefaultEmbeddedPath;

    public string LanguageIdPlayerPrefsKey { get; protected set; } = "CachedLanguageId";

    [System.Text.Json.Serialization.JsonIgnore]
    public LanguageInfo[] SupportedLanguages { get; protected set; } = [LanguageInfo.AmericanEnglish];

    /// <summary>Codes. They stay known, for whoever plays in one of them.</summary>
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

    /// <summary>Codes of the only ones that stay, beside English.</summary>
    public List<string> AvailableLanguages
    {
        set => SupportedLanguages = Array.FindAll(SupportedLanguages, language =>
            value.Contains(language.Code) || language == LanguageInfo.AmericanEnglish || language == LanguageInfo.ShowKeysLang);
    }
}
