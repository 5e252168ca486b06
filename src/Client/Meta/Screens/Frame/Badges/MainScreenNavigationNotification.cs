namespace Gloamcraft.Client;

/// <summary>On the way home: a friend's challenge, or what the deck's button would show there.</summary>
public sealed class MainScreenNavigationNotification : EditDeckNotificationBase
{
    public override NotificationData Data() =>
        ChallengeNotificationMainScreenHint.Instance.Alive() ? new("ui_homeMaster_mainNavNotification", "", true)
        : MainMenuController.IsOnMainScreen ? NotificationData.Empty
        : base.Data();

    public override void OnNotificationViewed() => Signal();
}
