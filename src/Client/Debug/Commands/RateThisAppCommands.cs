namespace Gloamcraft.Client;

public static class RateThisAppCommands
{
    private static RateThisAppModel Model => RateThisAppModel.Instance;

    [ExecutableCommand]
    public static void NavigateToRateApp() => RateThisAppController.NavigateToRateApp();

    [ExecutableCommand]
    public static void ShowRateAppProposalPopup() => RateThisAppController.ShowRateAppProposalPopup(button =>
    {
        if (button != PopupButtonType.Confirm)
            return;
        Toaster.ToastLocalized("rate_this_app_toast_for_rating");
        NavigateToRateApp();
    });

    [ExecutableCommand]
    public static void LogRateAppState() => EngineLog.Error(
        $"NumOfWins = {Model.NumOfWinningStreak} , Last RateTimestamp {TimeUtils.EpochToLocal(Model.LastRatedTimestamp)}"
        + $" , Last Decline Timestamp = {TimeUtils.EpochToLocal(Model.DeclineTimestamp)}");

    [ExecutableCommand]
    public static void SetNumOfWinningStreak(int numOfWinningString) => Model.NumOfWinningStreak = numOfWinningString;

    [ExecutableCommand]
    public static void SetLastRatedTimestamp(long lastRatedTimestamp) => Model.LastRatedTimestamp = lastRatedTimestamp;

    [ExecutableCommand]
    public static void SetLastDeclineTimestamp(long lastDeclineTimestamp) => Model.DeclineTimestamp = lastDeclineTimestamp;
}
