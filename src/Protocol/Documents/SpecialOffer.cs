using System.Text.Json.Serialization;

namespace Gloamcraft.Protocol;

/// <summary>The content of a <see cref="PaymentOffer"/>: all deals in display order.</summary>
public class SpecialOffersList<TOffer> where TOffer : SpecialOffer
{
    [JsonPropertyName("Offers")] public List<TOffer>? Offers;
}

/// <summary>A deal for a limited time. It may be part of a chain, in which each purchase leads to the next deal.</summary>
public class SpecialOffer
{
    /// <summary>Newer deals have higher ids.</summary>
    [JsonPropertyName("DealId")] public long DealId;
    [JsonPropertyName("NextDealIds")] public List<long>? NextDealIds;

    /// <summary>The number of deals in the chain.</summary>
    [JsonPropertyName("TotalPieces")] public int TotalPieces;

    /// <summary>Whether all deals of the chain were bought.</summary>
    [JsonPropertyName("IsBought")] public bool IsBought;
    [JsonPropertyName("Localizations")] public LocalizationInfo? Localizations;
    [JsonPropertyName("ClientConfig")] public ClientConfig? ClientConfig;
    [JsonPropertyName("EndTime")] public long EndTime;

    // Only used for analytics.
    [JsonPropertyName("OfferId")] public int OfferId;
    [JsonPropertyName("OfferIndex")] public int OfferIndex;
    [JsonPropertyName("CampaignId")] public int CampaignId;
    [JsonPropertyName("Reason")] public string? Reason;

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
    [JsonPropertyName("Title")] public string? Title;
    [JsonPropertyName("Description")] public string? Description;
    [JsonPropertyName("LimitedOfferDescription")] public string? LimitedOfferDescription;
    [JsonPropertyName("XValueLabel")] public string? XValueLabel;
    [JsonPropertyName("ConfirmPopupTitle")] public string? ConfirmPopupTitle;
    [JsonPropertyName("ConfirmPopupDescription")] public string? ConfirmPopupDescription;
    [JsonPropertyName("ConfirmPopupContains")] public string? ConfirmPopupContains;
}
