namespace Gloamcraft.Framework;

/// <summary>The plug-in's local notifications.</summary>
public static class NotificationServiceAndroid
{
    private static NAndroidJavaObject Controller =>
        field ??= NAndroidJavaObject.GetSingletonInstanceSafe(LocalNotificationsController.Name, "getInstance");

    public static void ScheduleNotification(LocalNotificationData note) => Try(
        "scheduleNotification", note.Title, note.Message, note.Campaign, note.Medium, note.Screen, note.Icon,
        note.Seconds, note.Id, note.IsExact, note.AllowWhileIdle);

    public static void CancelAllNotifications() => Try("cancelAllNotifications");

    private static void Try(string method, params object?[] arguments)
    {
        try
        {
            Controller.Call(method, arguments);
        }
        catch (Exception)
        {
            // A device may refuse notifications. Nobody can help that, and the next one may still be taken.
        }
    }
}
