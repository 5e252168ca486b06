/*
 * Keeps the payment providers that the settings name and passes their updates on as one event of
 * the model. PopulateModel lets the subclass fill the list and start the providers, then marks the
 * fetch as done and dispatches the update. Clear empties the list and resets the status. The
 * providers are shared objects from PaymentProviders that outlive the list, so the model
 * subscribes when they enter it and unsubscribes when they leave.
 */
using System.Linq;

namespace Gloamcraft.Framework;

public enum FetchingRequestStatus
{
    NotFetched,
    Fetching,
    Fetched,
}

public static class PaymentEvents
{
    public static readonly EventType PaymentModelUpdatedEvent = EventManager.CreateEventType("PaymentModel updated");
}

/// <summary>Manages the providers of one kind of payment that the payment settings enable.</summary>
public abstract class BasePaymentModel<T> : BaseModel<T>
    where T : class
{
    public List<PaymentProvider> AvailableProviders { get; } = [];
    public bool PaymentEnabled => AvailableProviders.Count > 0;
    public FetchingRequestStatus FetchingStatus { get; private set; }

    public void SignalFetchingStarted() => FetchingStatus = FetchingRequestStatus.Fetching;

    /// <param name="userId">The payment id that the server has sent at the login.</param>
    public void PopulateModel(PaymentsSettings settings, string? userId)
    {
        OnPopulateModel(settings, userId);
        FetchingStatus = FetchingRequestStatus.Fetched;
        Dispatch(PaymentEvents.PaymentModelUpdatedEvent);
    }

    public override void Clear()
    {
        base.Clear();
        DropProviders();
        FetchingStatus = FetchingRequestStatus.NotFetched;
    }

    protected abstract void OnPopulateModel(PaymentsSettings settings, string? userId);

    protected void PopulateAvailableProvidersList(ProvidersSettings settings)
    {
        DropProviders();
        // Keeps the order of the settings. GetProvider returns null for an unknown name and OfType
        // drops it, so two names of which one is registered give one provider.
        AvailableProviders.AddRange(settings.Order.Select(PaymentProviders.Instance.GetProvider).OfType<PaymentProvider>());
        AvailableProviders.ForEach(provider => provider.Subscribe(PaymentProvider.ProviderUpdatedEvent, OnProviderUpdated));
    }

    /// <summary>
    /// Reaches only providers already in the list, so it belongs after
    /// PopulateAvailableProvidersList. Updates raised during initialization then already have a
    /// listener.
    /// </summary>
    protected void InitializeProviders(string userId) => AvailableProviders.ForEach(provider => provider.Initialize(userId));

    /// <summary>Removes the providers and their offers, because they may only be valid for the last player.</summary>
    private void DropProviders()
    {
        foreach (var provider in AvailableProviders)
        {
            provider.Unsubscribe(PaymentProvider.ProviderUpdatedEvent, OnProviderUpdated);
            provider.Clear();
        }
        AvailableProviders.Clear();
    }

    private void OnProviderUpdated(EventArgs args) => Dispatch(PaymentEvents.PaymentModelUpdatedEvent, args);
}
