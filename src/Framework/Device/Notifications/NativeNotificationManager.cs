namespace Gloamcraft.Framework;

/// <summary>Takes back all notifications when the player is here again, and registers the device for push messages.</summary>
public class NativeNotificationManager : GenericSceneSingleton<NativeNotificationManager>
{
    private bool wentToBackground;

    /// <summary>None until the registration has been answered.</summary>
    public string? GetDeviceToken() => GoogleAgent.Instance.DeviceToken;

    public void ScheduleAllLocalNotifications(List<LocalNotificationData> notifications) =>
        notifications.ForEach(NotificationServiceAndroid.ScheduleNotification);

    /// <summary>Does nothing until the settings have named a sender.</summary>
    public void RegisterForPushMessages()
    {
        if (!string.IsNullOrWhiteSpace(AppSettings.Instance.GcmSenderId) && Services.PushMessages.Token is { } token)
            MainThreadInvoker.InvokeOnNextUpdate(() => GoogleAgent.Instance.OnRegistrationReceived(token));
    }

    protected override void Init()
    {
        // What the last run has left.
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
        // Who wakes the computer has not come back to a minimised window yet.
        if (!wentToBackground || Window.IsMinimised)
            return;
        wentToBackground = false;
        NotificationServiceAndroid.CancelAllNotifications();
    }
}
