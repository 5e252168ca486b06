namespace Gloamcraft.Platform;

/// <param name="Screen">Where it leads the player who opens it.</param>
public sealed record LocalNotification(int Id, string Title, string Text, DateTime Time, string Screen = "");

/// <summary>Notes that the system shows while the program does not run.</summary>
public interface ILocalNotifications
{
    IReadOnlyList<LocalNotification> Scheduled { get; }

    /// <summary>Replaces one of the same id.</summary>
    void Schedule(LocalNotification notification);
    void CancelAll();

    /// <summary>The screen of the one by which the player has just come back, once; else null.</summary>
    string? TakeOpenedScreen() => null;
}

/// <summary>Keeps the list and shows nothing.</summary>
internal sealed class SilentNotifications : ILocalNotifications
{
    private readonly List<LocalNotification> scheduled = new();

    public IReadOnlyList<LocalNotification> Scheduled => scheduled;

    public void Schedule(LocalNotification notification)
    {
        scheduled.RemoveAll(known => known.Id == notification.Id);
        scheduled.Add(notification);
    }

    public void CancelAll() => scheduled.Clear();
}
