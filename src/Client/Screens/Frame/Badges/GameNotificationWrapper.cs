namespace Gloamcraft.Client;

/// <summary>
/// The data source of one kind of badge. It stores nothing: the displayed values are read from the models each time.
/// </summary>
public abstract class GameNotificationWrapper : EventDispatcher
{
    public static readonly EventType NotifactionUpdated = EventManager.CreateEventType();

    public abstract NotificationData Data();

    public virtual void Initialize() => Subscribe();

    public virtual void Clear()
    {
    }

    /// <summary>Called when the player has opened the place to which the badge refers.</summary>
    public virtual void OnNotificationViewed()
    {
    }

    /// <summary>Updates all badges that use this source.</summary>
    public void Signal() => Dispatch(NotifactionUpdated);

    /// <summary>Subscribes <see cref="Signal"/> to all events that can change the badge.</summary>
    protected virtual void Subscribe()
    {
    }
}
