namespace Gloamcraft.Client;

/// <summary>The questions before what cannot be taken back. All texts are given by their keys.</summary>
public static class GuildAlerts
{
    /// <param name="cancel">Without one there is a close button.</param>
    /// <param name="name">A player's, for the message.</param>
    /// <param name="isFarewell">Whether confirming ends or leaves something.</param>
    public static void Show(
        string title, string message, string confirm, Action? onConfirm = null, string? cancel = null, string? name = null,
        bool isFarewell = false)
    {
        var info = cancel == null
            ? AlertPopupInfo.OkPopup with { CloseVisible = true }
            : AlertPopupInfo.CancelConfirmPopup with { CancelButtonString = NLocalization.Get(cancel) };
        (info.Title, info.ConfirmButtonString) = (NLocalization.Get(title), NLocalization.Get(confirm));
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
