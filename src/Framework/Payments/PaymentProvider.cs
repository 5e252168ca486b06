namespace Gloamcraft.Framework;

public enum ProviderState
{
    NotReady,
    Initializing,
    Ready,
}

/// <summary>A source of premium currency.</summary>
public abstract class PaymentProvider(string name) : EventDispatcher
{
    /// <summary>Raised when the offers have changed or the provider has become ready.</summary>
    public static readonly EventType ProviderUpdatedEvent = EventManager.CreateEventType();

    public string Name => name;

    /// <summary>The sprite in lists of providers.</summary>
    public string? SpriteName { get; internal set; }
    public ProviderState State { get; protected set; }

    /// <summary>Whether there is something to buy now.</summary>
    public virtual bool HasOffers { get; protected set; }

    /// <summary>The payment id that the server has sent at the login.</summary>
    public string? UserId { get; private set; }

    public virtual void Initialize(string userId) => UserId = userId;

    public virtual void Clear()
    {
        State = ProviderState.NotReady;
        HasOffers = false;
    }

    public void DispatchUpdated() => Dispatch(ProviderUpdatedEvent, new EventArgs(this, false, false));
}
