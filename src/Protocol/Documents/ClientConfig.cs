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
    public string? ProductId;

    /// <summary>The product whose price is shown as the old price.</summary>
    public string? OldPriceProductId;
    public ChestItemInfo? ChestItemInfo;
    public OfferType OfferType;
    public List<CurrencyItemInfo>? Currencies;
    public string? BackgroundImage;
    public CurrencyItemInfo? Price;
}

public class ChestItemInfo
{
    public ChestType ChestType;
    public int Level;
    public int CardsCount;
}

public class CurrencyItemInfo
{
    public CurrencyType CurrencyItemType;
    public int Amount;

    public bool IsForRealMoney => CurrencyItemType == CurrencyType.RealMoney;
}
