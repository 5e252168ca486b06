namespace Gloamcraft.Framework;

/// <summary>A provider that sells for money.</summary>
public abstract class DirectPaymentProvider(string name) : PaymentProvider(name)
{
    /// <summary>Raised with <see cref="TransactionStatusChangedEventArgs"/>.</summary>
    public static readonly EventType TransactionStateChangedEvent = EventManager.CreateEventType();

    public List<TokenOffer> TokenOffers { get; protected set; } = [];

    /// <summary>Whether a purchase is in progress. This doesn't prevent a second purchase.</summary>
    public bool TransactionOngoing { get; private set; }

    public virtual void Purchase(
        string productId, int amount, string? price, string? currency, Dictionary<string, string> parameters) =>
        TransactionOngoing = true;

    /// <summary>Opens the popup with offers that the skin settings define.</summary>
    public void ShowOffers()
    {
        var popup = SkinSettings.Instance.NativePaymentProviderOffersPopupPath is { } path
            ? GuiUtil.InstantiatePopup<Popup>(path)
            : null;
        (popup ?? throw new InvalidOperationException("Native payment provider offers popup could not be instantiated."))
            .DisplayPopup();
    }

    /// <summary>Called for a purchase that the store has started by itself.</summary>
    protected void OnTransactionStarted()
    {
        if (!TransactionOngoing)
            Announce(TransactionStatus.Started);
    }

    protected void OnTransactionCancelled()
    {
        if (TransactionOngoing)
            Announce(TransactionStatus.Cancelled);
    }

    protected void OnTransactionSuccess(string productId)
    {
        TransactionRecords.Purchased.Clear(productId);
        TransactionRecords.BackedUp.Clear(productId);
        Announce(TransactionStatus.Success, productId);
    }

    protected void OnTransactionFailed() => Announce(TransactionStatus.Failed);

    private void Announce(TransactionStatus status, string? productId = null)
    {
        TransactionOngoing = status == TransactionStatus.Started;
        Dispatch(TransactionStateChangedEvent, new TransactionStatusChangedEventArgs(this, status, productId));
    }
}
