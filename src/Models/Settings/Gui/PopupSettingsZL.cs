namespace Gloamcraft.Models;

/// <summary>Button texts in the player's language at the time when they are read.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(PopupSettings))]
public class PopupSettingsZL : PopupSettings
{
    public override string YesButtonText => NLocalization.Get("alert_yesbutton_text");
    public override string NoButtonText => NLocalization.Get("alert_nobutton_text");
    public override string ConfirmButtonText => NLocalization.Get("alert_confirmbutton_text");
    public override string CancelButtonText => NLocalization.Get("alert_cancelbutton_text");
}
