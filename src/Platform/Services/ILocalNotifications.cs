namespace Gloamcraft.Platform;

public sealed record LocalNotification(int Id, string Title, string Text, DateTime Time);

/// <summary>Notes that the system shows while the program does not run.</summary>
public interface ILocalNotifications
{
    IReadOnlyList<LocalNotification> Scheduled { get; }

    /// <summary>Replaces one of the same id.</summary>
    void Schedule(LocalNotification notification);
    void Cancel(int id);
    void CancelAll();
}

/// <summary>Keeps the list and shows nothing.</summary>
internal sealed class SilentNotifications : ILocalNotifications
{
    readonly List<LocalNotification> scheduled = new();

    public IReadOnlyList<LocalNotification> Scheduled => scheduled;

    public void Schedule(LocalNotification notification)
    {
        Cancel(notification.Id);
        scheduled.Add(notification);
    }

    public void Cancel(int id) => scheduled.RemoveAll(notification => notification.Id == id);

    public void CancelAll() => scheduled.Clear();
}
