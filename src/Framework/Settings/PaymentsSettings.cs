/*
 * Collects the configuration of purchases and video providers in one tree, with PaymentsSettings
 * as its root. The root is a settings singleton, while the sections below it are plain objects
 * that are reached through it. Section and list properties create their value on first read and
 * keep it, so callers can follow a path such as PaidPremiumCurrency.Providers.Order without null
 * checks. Assigning null to one of them makes the next read create a new default.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// The settings for purchases and rewarded videos, from the payment document. Missing parts are created when they are first read.
/// </summary>
[InjectInstantiator(InjectionOrder.Util)]
public class PaymentsSettings : NSettings<PaymentsSettings>
{
    private string? fyberApplicationId;

    public string? SupersonicApplicationId { get; set; }
    public string? FyberSecurityToken { get; set; }
    public string? TokenAdsApplicationId { get; set; }
    public string? AdColonyApplicationId { get; set; }
    public string? TapjoyApplicationSDKKey { get; protected set; }
    public string? FlurryApplicationId { get; set; }
    public string? TrialPayPremiumCurrencyVcName { get; set; }
    public string? TrialPayPremiumCurrencyVic { get; set; }
    public string? EngineAdsGameId { get; set; }
    public string? BillingVerification { get; set; }
    public string? BillingVerificationForIOS7AndAbove { get; set; }
    public bool SkipClientReceiptValidation { get; set; }
    public bool ReturnIfOngoingTransaction { get; set; }
    public bool ReturnPurchaseIfHaveNoOffers { get; set; }
    public bool EditorPaymentsShouldFailOnBuying { get; set; }

    /// <summary>Whether an external service selects the provider of the next video.</summary>
    public bool UseThirdPartyMediation { get; set; }

    public Mediation Mediation { get => field ??= new(); set; }
    public PaidPremiumCurrencySettings PaidPremiumCurrency { get => field ??= new(); set; }
    public FreePremiumCurrencySettings FreePremiumCurrency { get => field ??= new(); set; }
    public PaymentValidationSettings PaymentValidation { get => field ??= new(); set; }
    public List<string> HelpshiftTags { get => field ??= []; set; }
    public GooglePaymentSettings GooglePayment { get => field ??= new(); set; }

    public string? FyberAppIdForFyberMediation { get; }
    public string? FyberAppIdForVorhaleMediation { get; }

    public string? FyberApplicationId
    {
        get
        {
            // An id that was set wins, but null, an empty text or mere spaces count as not set.
            // The choice then falls to UseThirdPartyMediation.
            if (!string.IsNullOrWhiteSpace(fyberApplicationId))
                return fyberApplicationId;
            return UseThirdPartyMediation ? FyberAppIdForFyberMediation : FyberAppIdForVorhaleMediation;
        }
        set => fyberApplicationId = value;
    }
}

/// <summary>The order in which the game selects video providers.</summary>
public class Mediation
{
    /// <summary>The maximum number of rewards for a player. 0 means the built-in limit.</summary>
    public int Limit { get; set; }
    public List<ProviderConfig> ProviderConfigs { get => field ??= []; set; }

    /// <summary>A provider that is listed twice gets two turns.</summary>
    public List<string> ProviderSequence
    {
        // The default applies only while the value is null. A list from a document replaces it as
        // a whole, and an empty list stays empty. By default Tapjoy and AdColony have two turns
        // each, and the other two providers have one.
        get => field ??= ["Tapjoy", "Tapjoy", "AdColony", "AdColony", "EngineAds", "SuperSonicBrand"];
        set;
    }
}

public class ProviderConfig
{
    public string? Name { get; set; }
    public int Order { get; set; }
    public int Limit { get; set; }
    public Dictionary<string, string> Zones { get => field ??= []; set; }
}

/// <summary>
/// Has its own ProvidersSettings object, so the provider order for paid currency is independent of
/// the one in FreePremiumCurrencySettings.
/// </summary>
public class PaidPremiumCurrencySettings
{
    public ProvidersSettings Providers { get => field ??= new(); set; }
}

public class FreePremiumCurrencySettings
{
    public ProvidersSettings Providers { get => field ??= new(); set; }
    public TabOrderSettings TabOrder { get => field ??= new(); set; }
}

public class ProvidersSettings
{
    public List<string> Order { get => field ??= []; set; }
}

public class TabOrderSettings
{
    public int NonPayerMinimumDays { get; set; }
}

public class PaymentValidationSettings
{
    public List<string> DisabledOperations { get => field ??= []; set; }
    public List<string> BlacklistedReceipts { get => field ??= []; set; }
    /// <summary>
    /// Starts as true, so validation stays enabled when the document has no such section or leaves
    /// out this key.
    /// </summary>
    public bool ValidationEnabled { get; set; } = true;
}

public class GooglePaymentSettings
{
    /// <summary>
    /// Both switches start as true, so a document has to set them to false explicitly to turn them
    /// off.
    /// </summary>
    public bool V3Enabled { get; set; } = true;
    public bool V3ValidationEnabled { get; set; } = true;
    public List<TokenOffer> OffersV3 { get => field ??= []; set; }
}

public class FreeItemsSettings
{
    public List<string> Order { get => field ??= []; set; }
}
