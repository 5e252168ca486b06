using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Asks the player to rate the game when the model allows it and nothing else is happening on the main screen.</summary>
public class RateThisAppController : Addon<NGroup>
{
    /// <summary>The time in seconds between the thank-you message and the opening of the web page.</summary>
    [Authored] private float ToastDelay = 2f;

    private bool isWaiting;

    private static RateThisAppModel Model => RateThisAppModel.Instance;

    public static void ShowRateAppProposalPopup(Action<PopupButtonType> callback) =>
        RateThisAppPopup.Show(callback, Text("title"), Text("description"), Text("confirm"), Text("decline"));

    public static void NavigateToRateApp()
    {
        Model.OnRatedAppConfirmed();
        if (LocationSettings.Instance.RateThisAppUrl is { } address)
            Services.Pages.Open(address);
    }

    /// <summary>
    /// Called whenever the player enters the main screen. If the settings name no page for ratings, the player is not asked.
    /// </summary>
    public void TryShowPopup()
    {
        if (!isWaiting && Model.CanShow && IPages.IsWebPage(LocationSettings.Instance.RateThisAppUrl))
            StartRoutine(Prompt());
    }

    private static string Text(string part) =>
        NLocalization.Get($"rate_this_app_popup_{part}_{(PlatformInfo.IsiOSPlatform ? "ios" : "android")}");

    private IEnumerator Prompt()
    {
        isWaiting = true;
        yield return new WaitForSeconds(1f);
        while (!MainScreenController.CanShowHint)
            yield return null;
        isWaiting = false;
        if (Model.CanShow)
            PopupScheduler.Instance.ScheduleShowing(() => ShowRateAppProposalPopup(OnUserButtonClick));
    }

    private void OnUserButtonClick(PopupButtonType button)
    {
        if (button != PopupButtonType.Confirm)
        {
            Model.DeclineRating();
            return;
        }
        Toaster.ToastLocalized("rate_this_app_toast_for_rating");
        // Prevents another prompt until the page is opened, because the model is informed only then.
        isWaiting = true;
        InvokeAfterSeconds(ToastDelay, () =>
        {
            isWaiting = false;
            NavigateToRateApp();
        });
    }
}
