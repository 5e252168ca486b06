namespace Gloamcraft.Framework;

public enum TransactionStatus
{
    Success,
    Failed,
}

/// <summary>Only a success names its product.</summary>
public class TransactionStatusChangedEventArgs(IEventDispatcher target, TransactionStatus status, string? productId)
    : EventArgs(target, true, true)
{
    public TransactionStatus TransactionStatus => status;
    public string? ProductId => productId;
}

/// <summary>A provider that sells for money.</summary>
public abstract class DirectPaymentProvider(string name) : PaymentProvider(name)
{
    /// <summary>With <see cref="TransactionStatusChangedEventArgs"/>.</summary>
    public static readonly EventType TransactionStateChangedEvent = EventManager.CreateEventType();

    public List<TokenOffer> TokenOffers { get; protected set; } = [];

    /// <summary>It does not keep a second purchase from starting.</summary>
    public bool TransactionOngoing { get; private set; }

    public virtual void Purchase(
        string productId, int amount, string? price, string? currency, Dictionary<string, string> parameters) =>
        TransactionOngoing = true;

    protected void EndTransaction(TransactionStatus status, string? productId = null)
    {
        TransactionOngoing = false;
        Dispatch(TransactionStateChangedEvent, new TransactionStatusChangedEventArgs(this, status, productId));
    }
}
