namespace Gloamcraft.Framework;

/// <summary>Leaves notifications with the system.</summary>
[PluginClass(Name)]
internal sealed class LocalNotificationsController
{
    public const string Name = "eu.vorhale.common.android.notifications.LocalNotificationsController";

    public static LocalNotificationsController GetInstance() => new();

    /// <summary>One whose moment has passed is left out.</summary>
    public void ScheduleNotification(
        string title, string message, string campaign, string medium, string screen, string icon, int seconds, int id,
        bool isExact, bool allowWhileIdle)
    {
        if (seconds >= 0)
            Services.LocalNotifications.Schedule(new(id, title, message, NTime.UtcNow.AddSeconds(seconds), screen));
    }

    public void CancelAllNotifications() => Services.LocalNotifications.CancelAll();
}
