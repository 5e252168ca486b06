/*
 * Fills the provider list from the settings for free currency, and starts the providers even
 * without a payment id by passing them an empty one.
 */
namespace Gloamcraft.Framework;

/// <summary>Providers that give gems away for free.</summary>
public class FreePremiumCurrencyModel : BasePaymentModel<FreePremiumCurrencyModel>
{
    public int NonPayerMinimumDays { get; private set; }

    protected override void OnPopulateModel(PaymentsSettings settings, string? userId)
    {
        PopulateAvailableProvidersList(settings.FreePremiumCurrency.Providers);
        NonPayerMinimumDays = settings.FreePremiumCurrency.TabOrder.NonPayerMinimumDays;
        InitializeProviders(userId ?? "");
    }
}
