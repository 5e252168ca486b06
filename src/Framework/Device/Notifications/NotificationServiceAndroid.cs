namespace Gloamcraft.Framework;

/// <summary>Schedules notifications with the operating system.</summary>
public static class NotificationServiceAndroid
{
    /// <summary>Notifications whose time has passed are skipped.</summary>
    public static void ScheduleNotification(LocalNotificationData note)
    {
        if (note.Seconds >= 0)
        {
            Try(() => Services.LocalNotifications.Schedule(
                new(note.Id, note.Title, note.Message, NTime.UtcNow.AddSeconds(note.Seconds), note.Screen)));
        }
    }

    public static void CancelAllNotifications() => Try(Services.LocalNotifications.CancelAll);

    private static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception)
        {
            // The device may refuse a notification. It can't be retried, and later ones may still succeed.
        }
    }
}
