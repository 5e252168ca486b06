namespace Gloamcraft.Protocol;

/// <summary>The document of a <see cref="PaymentOffer"/>: all deals, in the order in which they are shown.</summary>
public class SpecialOffersList<TOffer> where TOffer : SpecialOffer
{
    public List<TOffer>? Offers;
}

/// <summary>A deal for a limited time. It may be a chain, in which each purchase leads to the next deal.</summary>
public class SpecialOffer
{
    /// <summary>Newer deals have higher ids.</summary>
    public long DealId;
    public List<long>? NextDealIds;

    /// <summary>How long the whole chain is.</summary>
    public int TotalPieces;

    /// <summary>The chain is used up.</summary>
    public bool IsBought;
    public LocalizationInfo? Localizations;
    public ClientConfig? ClientConfig;
    public long EndTime;

    // For analytics only.
    public int OfferId;
    public int OfferIndex;
    public int CampaignId;
    public string? Reason;

    public int GoldReward => RewardOf(CurrencyType.Soft);
    public int GemReward => RewardOf(CurrencyType.Hard);

    /// <summary>The present deal was bought. Server and client each take this step.</summary>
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

/// <summary>The words of a deal, shown as they are.</summary>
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
