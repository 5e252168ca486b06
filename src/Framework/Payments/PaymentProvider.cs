namespace Gloamcraft.Framework;

public enum ProviderState
{
    NotReady,
    Initializing,
    Ready,
}

/// <summary>Somebody from whom players get premium currency.</summary>
public abstract class PaymentProvider(string name) : EventDispatcher
{
    /// <summary>Its offers or its readiness have changed.</summary>
    public static readonly EventType ProviderUpdatedEvent = EventManager.CreateEventType();

    public string Name => name;

    /// <summary>Its picture, where providers are listed.</summary>
    public string? SpriteName { get; internal set; }
    public ProviderState State { get; protected set; }

    /// <summary>It can sell now.</summary>
    public virtual bool HasOffers { get; protected set; }

    /// <summary>The payment id of the login.</summary>
    public string? UserId { get; private set; }

    public virtual void Initialize(string userId) => UserId = userId;

    public virtual void Clear() => (State, HasOffers) = (ProviderState.NotReady, false);

    public void DispatchUpdated() => Dispatch(ProviderUpdatedEvent, new EventArgs(this, false, false));
}
