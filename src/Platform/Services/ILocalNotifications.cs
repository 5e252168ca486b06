namespace Gloamcraft.Platform;

/// <param name="Screen">Where it leads the player who opens it.</param>
public sealed record LocalNotification(int Id, string Title, string Text, DateTime Time, string Screen = "");

/// <summary>Notes that the system shows while the player is elsewhere.</summary>
public interface ILocalNotifications
{
    IReadOnlyList<LocalNotification> Scheduled { get; }

    /// <summary>Replaces one of the same id.</summary>
    void Schedule(LocalNotification notification);
    void CancelAll();

    /// <summary>In every frame of a minimised window: shows those whose moment has come.</summary>
    void ShowDue();

    /// <summary>The screen of the one by which the player has just come back, once; else null.</summary>
    string? TakeOpenedScreen();
}
