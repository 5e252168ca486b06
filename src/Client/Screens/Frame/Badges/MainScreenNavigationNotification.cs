namespace Gloamcraft.Client;

/// <summary>
/// The badge on the button that leads to the main screen. It shows a friend's challenge, or the same as the deck button
/// there.
/// </summary>
public sealed class MainScreenNavigationNotification : EditDeckNotificationBase
{
    public override NotificationData Data() =>
        ChallengeNotificationMainScreenHint.Instance.Alive() ? new("ui_homeMaster_mainNavNotification", "", true)
        : MainMenuController.IsOnMainScreen ? NotificationData.Empty
        : base.Data();

    public override void OnNotificationViewed() => Signal();
}
