namespace Gloamcraft.Client;

/// <summary>The source of one kind of badge. It keeps nothing: what the badge shows is read from the models each time.</summary>
public abstract class GameNotificationWrapper : EventDispatcher
{
    public static readonly EventType NotifactionUpdated = EventManager.CreateEventType();

    public abstract NotificationData Data();

    public virtual void Initialize() => Subscribe();

    public virtual void Clear()
    {
    }

    /// <summary>The player looked at the place that the badge points to.</summary>
    public virtual void OnNotificationViewed()
    {
    }

    /// <summary>Its badges draw themselves anew.</summary>
    public void Signal() => Dispatch(NotifactionUpdated);

    /// <summary>Connects <see cref="Signal"/> to whatever changes the badge.</summary>
    protected virtual void Subscribe()
    {
    }
}
