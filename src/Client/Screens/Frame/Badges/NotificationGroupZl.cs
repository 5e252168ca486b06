namespace Gloamcraft.Client;

/// <summary>A badge that counts new items in a part of the game. Its data is a <see cref="NotificationType"/>.</summary>
public sealed class NotificationGroupZl : NRenderer
{
    public static readonly EventType GroupUpdated = EventManager.CreateEventType();

    [Authored(Required = true)] private NComponent backgroundSprite;
    [Authored(Required = true)] private NComponent amountLabel;

    private GameNotificationWrapper? Wrapper =>
        Data == null ? null : GameNotifications.GetNotificationWrapper((NotificationType)Data);

    /// <summary>Called when the player has opened that part of the game.</summary>
    public void OnViewed() => Wrapper?.OnNotificationViewed();

    protected override void BeforeDataChanged(object? oldValue, object? newValue)
    {
        base.BeforeDataChanged(oldValue, newValue);
        if (oldValue is null or NotificationType.None && newValue is NotificationType type
            && GameNotifications.GetNotificationWrapper(type) is { } wrapper)
        {
            SafeSubscribe(wrapper, GameNotificationWrapper.NotifactionUpdated, OnSignal);
        }
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        var badge = Wrapper?.Data() ?? NotificationData.Empty;
        VisibleAndEnabled = badge.HasAmount;
        if (!badge.HasAmount)
            return;
        backgroundSprite.Sprite!.SpriteName = badge.SpriteName;
        amountLabel.Label!.Text = badge.Amount;
    }

    private void OnSignal()
    {
        Refresh();
        Dispatch(GroupUpdated);
    }
}
