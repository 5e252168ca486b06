/*
 * Holds the display data of a special offer as plain JSON objects, which SpecialOffer carries in
 * its ClientConfig field and searches for the gold and gems it grants.
 */
using System.Text.Json.Serialization;

namespace Gloamcraft.Protocol;

public enum OfferType
{
    StarterPack = 1,
    ChestOffer = 2,
    ArenaOffer = 3,
}

/// <summary>Says how a special offer is displayed.</summary>
public class ClientConfig
{
    [JsonPropertyName("ProductId")] public string? ProductId;

    /// <summary>The product whose price is shown as the old price.</summary>
    [JsonPropertyName("OldPriceProductId")] public string? OldPriceProductId;
    [JsonPropertyName("ChestItemInfo")] public ChestItemInfo? ChestItemInfo;
    [JsonPropertyName("OfferType")] public OfferType OfferType;
    /// <summary>
    /// SpecialOffer takes a reward from the first entry of a currency, so a second entry of the
    /// same currency isn't added.
    /// </summary>
    [JsonPropertyName("Currencies")] public List<CurrencyItemInfo>? Currencies;
    [JsonPropertyName("BackgroundImage")] public string? BackgroundImage;
    [JsonPropertyName("Price")] public CurrencyItemInfo? Price;
}

public class ChestItemInfo
{
    [JsonPropertyName("ChestType")] public ChestType ChestType;
    [JsonPropertyName("Level")] public int Level;
    [JsonPropertyName("CardsCount")] public int CardsCount;
}

public class CurrencyItemInfo
{
    [JsonPropertyName("CurrencyItemType")] public CurrencyType CurrencyItemType;
    [JsonPropertyName("Amount")] public int Amount;

    /// <summary>
    /// It has no setter, so JsonText leaves it out of the JSON instead of demanding a name.
    /// </summary>
    public bool IsForRealMoney => CurrencyItemType == CurrencyType.RealMoney;
}
