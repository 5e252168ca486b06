namespace Gloamcraft.Framework;

/// <summary>Receives the plug-in's events about push messages and the store.</summary>
public class GoogleAgent : GenericSceneSingleton<GoogleAgent>
{
    /// <summary>Null until the device is registered for push messages.</summary>
    public string? DeviceToken { get; private set; }

    private static GoogleWalletPaymentProvider? GoogleWalletProvider => PaymentProviders.Instance.Store;

    public void OnRegistrationReceived(string token) => DeviceToken = token;

    public void SetBillingSupported(string level) => GoogleWalletProvider?.SetBillingSupported(level);

    public void PricesFound(string prices) => GoogleWalletProvider?.PricesFound(prices);

    public void WaitsFound(string waits) => GoogleWalletProvider?.WaitsFound(waits);

    public void PurchaseSuccessful(string payload) => GoogleWalletProvider?.PurchaseSuccessful(payload);

    public void PurchaseFailed() => GoogleWalletProvider?.PurchaseFailed();

    public void PurchaseValidationFailed() => GoogleWalletProvider?.PurchaseFailed();
}
