namespace Gloamcraft.Protocol;

/// <summary>The content of a <see cref="PaymentOffer"/>: all deals in display order.</summary>
public class SpecialOffersList<TOffer> where TOffer : SpecialOffer
{
    public List<TOffer>? Offers;
}

/// <summary>A deal for a limited time. It may be part of a chain, in which each purchase leads to the next deal.</summary>
public class SpecialOffer
{
    /// <summary>Newer deals have higher ids.</summary>
    public long DealId;
    public List<long>? NextDealIds;

    /// <summary>The number of deals in the chain.</summary>
    public int TotalPieces;

    /// <summary>Whether all deals of the chain were bought.</summary>
    public bool IsBought;
    public LocalizationInfo? Localizations;
    public ClientConfig? ClientConfig;
    public long EndTime;

    // Only used for analytics.
    public int OfferId;
    public int OfferIndex;
    public int CampaignId;
    public string? Reason;

    public int GoldReward => RewardOf(CurrencyType.Soft);
    public int GemReward => RewardOf(CurrencyType.Hard);

    /// <summary>Moves to the next deal after a purchase. Both the server and the client call this.</summary>
    public void StepOn()
    {
        if (NextDealIds is [var next, ..])
        {
            DealId = next;
            NextDealIds.RemoveAt(0);
        }
        else
        {
            IsBought = true;
        }
    }

    private int RewardOf(CurrencyType type) =>
        ClientConfig?.Currencies?.Find(item => item?.CurrencyItemType == type)?.Amount ?? 0;
}

/// <summary>The texts of a deal, which are displayed unchanged.</summary>
public class LocalizationInfo
{
    public string? Title;
    public string? Description;
    public string? LimitedOfferDescription;
    public string? XValueLabel;
    public string? ConfirmPopupTitle;
    public string? ConfirmPopupDescription;
    public string? ConfirmPopupContains;
}
