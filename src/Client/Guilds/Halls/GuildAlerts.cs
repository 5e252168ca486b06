namespace Gloamcraft.Client;

/// <summary>Asks for confirmation before actions that cannot be undone. All texts are given by their localization keys.</summary>
public static class GuildAlerts
{
    /// <param name="cancel">If null, the popup has a close button instead.</param>
    /// <param name="name">The name of a player for the message.</param>
    /// <param name="isFarewell">True if confirming ends or leaves something.</param>
    public static void Show(
        string title, string message, string confirm, Action? onConfirm = null, string? cancel = null, string? name = null,
        bool isFarewell = false)
    {
        var info = cancel == null
            ? AlertPopupInfo.OkPopup with { CloseVisible = true }
            : AlertPopupInfo.CancelConfirmPopup with { CancelButtonString = NLocalization.Get(cancel) };
        info.Title = NLocalization.Get(title);
        info.ConfirmButtonString = NLocalization.Get(confirm);
        info.ConfirmIsFarewell = isFarewell;
        info.Message = NLocalization.Get(message, name == null ? null : [name]);
        var alert = AlertPopupUtil.Show(info, button =>
        {
            if (button == PopupButtonType.Confirm)
                onConfirm?.Invoke();
        });
        alert?.MessageLabel.Label!.SupportEncoding = false;
    }
}
