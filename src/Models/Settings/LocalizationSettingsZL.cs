namespace Gloamcraft.Models;

/// <summary>The game's languages. A server offers those of them that it has a vocabulary for.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(LocalizationSettings))]
public class LocalizationSettingsZL : LocalizationSettings
{
    public LocalizationSettingsZL() =>
        SupportedLanguages =
            [LanguageInfo.AmericanEnglish, LanguageInfo.TaiwanChinese, LanguageInfo.Thai, LanguageInfo.Vietnamese];
}
