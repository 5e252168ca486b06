namespace Gloamcraft.Platform;

/// <param name="Screen">The screen that a click on the notification opens.</param>
public sealed record LocalNotification(int Id, string Title, string Text, DateTime Time, string Screen = "");

/// <summary>Notifications that the system shows while the player isn't in the game.</summary>
public interface ILocalNotifications
{
    IReadOnlyList<LocalNotification> Scheduled { get; }

    /// <summary>Replaces a notification with the same id.</summary>
    void Schedule(LocalNotification notification);
    void CancelAll();

    /// <summary>Shows notifications that are due. It is called in every frame while the window is minimised.</summary>
    void ShowDue();

    /// <summary>
    /// Returns the screen of the notification on which the player has clicked, and clears it. Returns null when there is none.
    /// </summary>
    string? TakeOpenedScreen();
}
