namespace Gloamcraft.Client;

public sealed partial class ApplicationStarterZL
{
    /// <summary>Also used during the login. Its only button tries again.</summary>
    public static AlertPopup? CreateDownloadFailedPopup(Action onRetry) =>
        ShowAlert("SplashScreen_DownloadFailedAlertPopup_", "Description", onRetry, isFailure: true);

    private static void CreateDownloadWarningPopup(Action onAgreed) =>
        ShowAlert("DownloadScreen_DownloadNeededAlertPopup_", "Description", onAgreed);

    private static AlertPopup? ShowAlert(
        string keys, string messageKey, Action onAnswer, string titleKey = "Title", bool isFailure = false)
    {
        var info = AlertPopupInfo.OkPopup with
        {
            Title = NLocalization.Get(keys + titleKey),
            Message = NLocalization.Get(keys + messageKey),
            ConfirmButtonString = NLocalization.Get(keys + "ButtonText"),
            CloseVisible = false,
            CancelButtonVisible = false,
        };
        return AlertPopup.Show(isFailure ? info.NamingLog() : info, _ => onAnswer());
    }

    /// <summary>If the server runs inside the game, the message must not mention the internet connection.</summary>
    private void ShowRetryPopupForDynamicSettings() => ShowAlert(
        "loginScreen_CannotConnectToServer_", ServerAddresses.IsServerInside ? "TextOnThisMachine" : "Text", FetchDynamicSettings,
        "AlertTitle", isFailure: true);
}
