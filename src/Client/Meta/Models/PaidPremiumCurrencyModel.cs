namespace Gloamcraft.Client;

/// <summary>Gems for real money.</summary>
[Shell]
public partial class PaidPremiumCurrencyModel : BaseModel<PaidPremiumCurrencyModel>
{
    [Shell]
    public void SignalFetchingStarted()
    {
    }

    /// <summary>Takes its providers from the payment settings.</summary>
    [Shell]
    public void PopulateModel(string? paymentId)
    {
    }
}
