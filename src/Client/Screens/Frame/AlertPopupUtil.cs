namespace Gloamcraft.Client;

public static class AlertPopupUtil
{
    /// <summary>
    /// Shows an alert over a blurred menu with a hidden header. Both are restored before the handler is called.
    /// </summary>
    public static AlertPopup? Show(AlertPopupInfo info, Action<PopupButtonType>? onButton = null)
    {
        var scope = new MenuScope().Backdrop().HideHeader();
        AlertPopup? alert = null;
        try
        {
            alert = AlertPopup.Show(info, button =>
            {
                MenuScope.Of(alert!).Release();
                onButton?.Invoke(button);
            });
            if (alert != null)
                scope.HandOverTo(alert);
            return alert;
        }
        finally
        {
            scope.Release();
        }
    }
}
