namespace Gloamcraft.Framework;

/// <summary>Leaves notifications with the system.</summary>
public static class NotificationServiceAndroid
{
    /// <summary>One whose moment has passed is left out.</summary>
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
            // A device may refuse notifications. Nobody can help that, and the next one may still be taken.
        }
    }
}
