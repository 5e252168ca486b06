namespace Gloamcraft.Framework;

/// <summary>Creates the available providers by the names that the settings use. Unknown names are skipped.</summary>
public class PaymentProviders : GenericSingleton<PaymentProviders>
{
    public const string GoogleWalletKey = "Google";

    /// <summary>A service that selects a video provider when the game doesn't.</summary>
    public const string FyberKey = "Fyber";

    // The settings may contain these names too, but there are no such providers.
    public const string AppStoreKey = "AppStore", TapjoyKey = "Tapjoy", AdColonyKey = "AdColony", TokenAdsKey = "TokenAds";
    public const string SuperSonicBrandKey = "SuperSonicBrand", SuperSonicOfferWallKey = "SuperSonicOfferWall";
    public const string TrialPayKey = "TrialPay", SuperrewardsKey = "Superrewards", FlurryKey = "Flurry";
    public const string JSVideoAdsKey = "JSVideoAds", EngineAdsKey = "EngineAds";

    private readonly Dictionary<string, PaymentProvider> providers = new()
    {
        [GoogleWalletKey] = InstantiateProvider<GoogleWalletPaymentProvider>(GoogleWalletKey, "paymentsProvider-googleWallet"),
    };

    public GoogleWalletPaymentProvider? Store => GetProvider(GoogleWalletKey) as GoogleWalletPaymentProvider;

    public static T InstantiateProvider<T>(string name, string spriteName)
        where T : PaymentProvider
    {
        var provider = (T)Activator.CreateInstance(typeof(T), name)!;
        provider.SpriteName = spriteName;
        return provider;
    }

    public bool Contains(string key) => providers.ContainsKey(key);

    public PaymentProvider? GetProvider(string key) => providers.GetValueOrDefault(key);

    public void Register(PaymentProvider provider) => providers[provider.Name] = provider;

    public void Clear()
    {
        foreach (var provider in providers.Values)
            provider.Clear();
    }
}
