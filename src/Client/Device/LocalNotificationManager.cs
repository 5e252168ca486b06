/*
 * Builds the reminders afresh whenever the program enters the background or the window is
 * minimised. Both events lead to OnEnteredBackground, which lets a logged-in player through, runs
 * the iterator Notifications to its end and hands the finished list to the native scheduler. The
 * conditions read the gift, chest and tutorial models at that moment, so a reminder reflects the
 * state in which the player left.
 */
namespace Gloamcraft.Client;

/// <summary>
/// When the program goes to the background, schedules notifications that remind the player to return. Minimising the window
/// also triggers this, although the program otherwise continues to run normally.
/// </summary>
public class LocalNotificationManager : GenericSceneSingleton<LocalNotificationManager>
{
    private const int Soon = 60;
    private const int Day = 24 * 60 * 60;
    private const string Reengage = "reengage_local_notification80";

    protected override void Init()
    {
        NEngineEvents.ApplicationEnteredBackground += OnEnteredBackground;
        Window.MinimisedChanged += OnMinimisedChanged;
    }

    /// <summary>
    /// The events are static and outlive this component. Without the removal, a later instance
    /// would add the handlers again and one event would schedule twice.
    /// </summary>
    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        NEngineEvents.ApplicationEnteredBackground -= OnEnteredBackground;
        Window.MinimisedChanged -= OnMinimisedChanged;
    }

    private static void OnMinimisedChanged()
    {
        // The event also reports that the window was restored, which must not schedule anything.
        if (Window.IsMinimised)
            OnEnteredBackground();
    }

    private static void OnEnteredBackground()
    {
        // The pattern also matches when there are no settings at all, so reminders stay on unless
        // they are explicitly disabled.
        if (LoginModel.Instance.IsLoggedIn && OptionalModulesSettingsZL.Instance is not { DisableLocalNotification: true })
            NativeNotificationManager.Instance.ScheduleAllLocalNotifications([.. Notifications()]);
    }

    private static IEnumerable<LocalNotificationData> Notifications()
    {
        var gift = FreeGiftModel.Instance;
        var chests = ChestModel.Instance;
        var tutorials = TutorialsModel.Instance;
        // A player who finished the tutorial in this session still counts as new.
        var isTaught = tutorials.AreAllTutorialBattlesFinished && !tutorials.LastFinishedBattleTillEndOfTutorial;
        // Subtracted below so that the long delays count from login: an hour after it, the one-day
        // reminder is due in 86400 - 3600 = 82800 seconds.
        var loginAge = (int)(NTime.UtcNow - LoginModel.Instance.LogedInTime).TotalSeconds;

        if (gift.CanClaim && isTaught)
            yield return Note(4, "chest_daily_reward_local_notification10", Soon, "FreeGiftReminder", "FreeGiftNotClaimd");
        if (!gift.CanClaim && chests.HasAnyReadyChest)
            yield return Note(1, "royal_chest_local_notification20", Soon, "ChestReminder", "ChestNotClaimd");
        if (!chests.HasAnyReadyChest && chests.InventoryContainChest)
            yield return Note(6, "royal_chest_local_notification10", Soon, "ChestReminder", "NewChestReady");
        if (!isTaught)
        {
            yield return Note(
                7, "did_not_complete_tutorial_local_notification70", Day - loginAge, "TutorialReminder", "TutorialNotFinished",
                "TutorialScreen");
        }
        yield return Note(8, Reengage, 2 * Day - loginAge, "ReengageUser", "48NotReturned");
        yield return Note(9, Reengage, 7 * Day - loginAge, "ReengageUser", "OneWeekNotReturned");
        // The opposite of the first condition, so id 4 is used at most once per list.
        if (!gift.CanClaim && isTaught)
        {
            var seconds = (int)gift.RemainingTime.TotalSeconds;
            yield return Note(4, "free_gift_local_notification10", seconds, "FreeGiftReminder", "FreeGiftRestock");
        }
    }

    private static LocalNotificationData Note(
        int id, string texts, int seconds, string campaign, string medium, string screen = "MainScreen") =>
        new(id, NLocalization.Get(texts + "_title"), NLocalization.Get(texts + "_description"), seconds, campaign, medium, screen,
            "ic_notify");
}
