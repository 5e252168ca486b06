namespace Gloamcraft.Client;

public sealed partial class ApplicationStarterZL
{
    /// <summary>The login shows it too. Its one button tries again.</summary>
    public static AlertPopup? CreateDownloadFailedPopup(Action onRetry) =>
        ShowAlert("SplashScreen_DownloadFailedAlertPopup_", "Description", onRetry);

    private static void CreateDownloadWarningPopup(Action onAgreed) =>
        ShowAlert("DownloadScreen_DownloadNeededAlertPopup_", "Description", onAgreed);

    private static AlertPopup? ShowAlert(
        string keys, string messageKey, Action onAnswer, string titleKey = "Title", string buttonKey = "ButtonText") =>
        AlertPopup.Show(AlertPopupInfo.OkPopup with
        {
            Title = NLocalization.Get(keys + titleKey),
            Message = NLocalization.Get(keys + messageKey),
            ConfirmButtonString = NLocalization.Get(keys + buttonKey),
            CloseVisible = false,
            CancelButtonVisible = false,
        }, _ => onAnswer());

    private void ShowRetryPopupForDynamicSettings() =>
        ShowAlert("loginScreen_CannotConnectToServer_", "Text", FetchDynamicSettings, "AlertTitle");
}
