namespace Gloamcraft.Framework;

public partial class NLocalization
{
    [Shell] public virtual LanguageInfo CurrentLanguage => LanguageUtil.GetLanguageInfoById(LanguageUtil.GetCachedLanguageId());

    /// <summary>Ends with <see cref="LanguageChanged"/> or <see cref="LanguageChangeFailed"/>.</summary>
    [Shell]
    public virtual void ChangeLanguage(LanguageInfo language, int? oldLanguageId = null) => Dispatch(LanguageChanged);

    /// <summary>Loads the newest texts, also of the current language.</summary>
    [Shell]
    public virtual void UpdateLocalizationsFromWeb(LanguageInfo language, int? oldLanguageId = null) => Dispatch(LanguageChanged);
}
