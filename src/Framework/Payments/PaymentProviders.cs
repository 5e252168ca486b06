namespace Gloamcraft.Framework;

/// <summary>The providers that exist here, by the names under which settings list them. Other names are skipped.</summary>
public class PaymentProviders : GenericSingleton<PaymentProviders>
{
    public const string GoogleWalletKey = "Google";

    /// <summary>The one that chooses among the video providers, where the game does not.</summary>
    public const string FyberKey = "Fyber";

    private readonly Dictionary<string, PaymentProvider> providers = new()
    {
        [GoogleWalletKey] = new GoogleWalletPaymentProvider(),
    };

    public GoogleWalletPaymentProvider? Store => GetProvider(GoogleWalletKey) as GoogleWalletPaymentProvider;

    public PaymentProvider? GetProvider(string key) => providers.GetValueOrDefault(key);

    public void Register(PaymentProvider provider) => providers[provider.Name] = provider;
}
