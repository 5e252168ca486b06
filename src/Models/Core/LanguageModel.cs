using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Changes the language: reports the choice to the server and then fetches the texts.</summary>
public sealed class LanguageModel : BaseWizardModel<LanguageModel>
{
    /// <summary>Raised on success and on failure, with <see cref="NLocalization.LanguageChangedEventArgs"/>.</summary>
    public static readonly EventType LanguageChangingFinished =
        EventManager.CreateEventType("Language changing is finished event.");

    public bool IsChangingLanguage { get; private set; }

    public void ChangeLanguage(LanguageInfo newLanguage)
    {
        if (IsChangingLanguage)
            return;
        IsChangingLanguage = true;
        if (newLanguage == LanguageInfo.ShowKeysLang)
        {
            DoChangeLanguage(newLanguage);
            return;
        }
        Handlers.ChangeLanguage.Ask(
            new ChangeLanguageRequest { languageCode = newLanguage.Code }, _ => DoChangeLanguage(newLanguage));
    }

    public override void Clear()
    {
        base.Clear();
        StopListening();
    }

    /// <summary>
    /// If the texts cannot be loaded, the choice is kept. The server already knows it, and the next start tries again.
    /// </summary>
    private void DoChangeLanguage(LanguageInfo newLanguage)
    {
        var oldId = LanguageUtil.GetCachedLanguageId();
        LanguageUtil.SetCachedLanguageId(newLanguage.Id);
        NLocalization.Instance.Subscribe(NLocalization.LanguageChanged, OnEnded);
        NLocalization.Instance.Subscribe(NLocalization.LanguageChangeFailed, OnEnded);
        NLocalization.Instance.ChangeLanguage(newLanguage, oldId);
    }

    private void OnEnded(EventArgs args)
    {
        StopListening();
        var change = args as NLocalization.LanguageChangedEventArgs;
        Dispatch(
            LanguageChangingFinished, new NLocalization.LanguageChangedEventArgs(this, change != null, change?.OldLanguageId));
    }

    private void StopListening()
    {
        IsChangingLanguage = false;
        NLocalization.Instance.Unsubscribe(NLocalization.LanguageChanged, OnEnded);
        NLocalization.Instance.Unsubscribe(NLocalization.LanguageChangeFailed, OnEnded);
    }
}
