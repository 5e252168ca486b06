namespace Gloamcraft.Framework;

/// <summary>Cancels all notifications when the player returns, and registers the device for push messages.</summary>
public class NativeNotificationManager : GenericSceneSingleton<NativeNotificationManager>
{
    private bool wentToBackground;

    /// <summary>Null until the registration is complete.</summary>
    public string? GetDeviceToken() => GoogleAgent.Instance.DeviceToken;

    public void ScheduleAllLocalNotifications(List<LocalNotificationData> notifications) =>
        notifications.ForEach(NotificationServiceAndroid.ScheduleNotification);

    /// <summary>Registers the device. It does nothing until the settings contain a sender id.</summary>
    public void RegisterForPushMessages()
    {
        if (!string.IsNullOrWhiteSpace(AppSettings.Instance.GcmSenderId) && Services.PushMessages.Token is { } token)
            MainThreadInvoker.InvokeOnNextUpdate(() => GoogleAgent.Instance.OnRegistrationReceived(token));
    }

    protected override void Init()
    {
        // Cancels the notifications of the last run.
        NotificationServiceAndroid.CancelAllNotifications();
        RegisterForPushMessages();
        NEngineEvents.ApplicationEnteredForeground += OnEnteredForeground;
        NEngineEvents.ApplicationEnteredBackground += OnEnteredBackground;
        Window.MinimisedChanged += OnMinimisedChanged;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        NEngineEvents.ApplicationEnteredForeground -= OnEnteredForeground;
        NEngineEvents.ApplicationEnteredBackground -= OnEnteredBackground;
        Window.MinimisedChanged -= OnMinimisedChanged;
    }

    private void OnMinimisedChanged()
    {
        if (Window.IsMinimised)
            OnEnteredBackground();
        else
            OnEnteredForeground();
    }

    private void OnEnteredBackground() => wentToBackground = true;

    private void OnEnteredForeground()
    {
        // When the computer wakes up, the window may still be minimised. In that case the player hasn't returned yet.
        if (!wentToBackground || Window.IsMinimised)
            return;
        wentToBackground = false;
        NotificationServiceAndroid.CancelAllNotifications();
    }
}
