using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Asks for a rating of the game when the model allows it, and the main screen is quiet.</summary>
public class RateThisAppController : Addon<NGroup>
{
    /// <summary>Seconds from the thanks to the opening of the page.</summary>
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

    /// <summary>Whenever the player enters the main screen.</summary>
    public void TryShowPopup()
    {
        if (!isWaiting && Model.CanShow)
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
        // The model hears of the answer only when the page opens.
        isWaiting = true;
        InvokeAfterSeconds(ToastDelay, () =>
        {
            isWaiting = false;
            NavigateToRateApp();
        });
    }
}
