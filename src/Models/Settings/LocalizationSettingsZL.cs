namespace Gloamcraft.Models;

/// <summary>The languages of the game. A server offers those for which it has texts.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(LocalizationSettings))]
public class LocalizationSettingsZL : LocalizationSettings
{
    public LocalizationSettingsZL() =>
        SupportedLanguages =
            [LanguageInfo.AmericanEnglish, LanguageInfo.TaiwanChinese, LanguageInfo.Thai, LanguageInfo.Vietnamese];
}
