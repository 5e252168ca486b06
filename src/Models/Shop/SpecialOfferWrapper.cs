using System.Linq;
using System.Text.Json;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>A special offer with its current state for this player.</summary>
public class SpecialOfferWrapper : SpecialOffer
{
    public string? ProductId => ClientConfig?.ProductId;
    public CurrencyItemInfo? Price => ClientConfig?.Price;
    public string? BackgroundImage => ClientConfig?.BackgroundImage;
    public bool IsStarterPack => ClientConfig?.OfferType == OfferType.StarterPack;
    public ServerTime ExpireTimestamp => EndTime;
    public bool IsExpired => Game.Clock.CurrentTime >= EndTime;
    public bool ShouldBuyForRealMoney => Price is { IsForRealMoney: true };
    public bool IsAvailable => !IsExpired && Price != null && (!ShouldBuyForRealMoney || MyTokenOffer != null);
    public bool IsNew => DealId > UserPlayerPrefs.SpecialOffersSeen.GetLong();
    public long LastDealId => NextDealIds is { Count: > 0 } next ? Math.Max(DealId, next.Max()) : DealId;
    public int NumAvailalbeOrders => IsBought ? 0 : 1 + (NextDealIds?.Count ?? 0);

    /// <summary>The corresponding product in the store, or null if it cannot be bought.</summary>
    public TokenOffer? MyTokenOffer => PaymentManagerZl.Instance.GetTokenOfferForIdentifier(ProductId);

    /// <summary>The product whose price is shown crossed out.</summary>
    public TokenOffer? MyOldPriceOffer =>
        ClientConfig?.OldPriceProductId is { Length: > 0 } id ? PaymentManagerZl.Instance.GetTokenOfferForIdentifier(id) : null;

    public ChestInfo? CreateChestInfo() =>
        ClientConfig?.ChestItemInfo is { } chest
            ? ChestUtil.CreateChestInfo(chest.ChestType, chest.Level, ChestInfo.ChestState.ReadyChest)
            : null;
}

public static class SpecialOfferUtil
{
    /// <summary>Returns an empty list if the text cannot be parsed.</summary>
    public static List<SpecialOfferWrapper> ParseOffers(string? text)
    {
        try
        {
            var list = string.IsNullOrWhiteSpace(text) ? null : JsonText.Read<SpecialOffersList<SpecialOfferWrapper>>(text);
            return [.. list?.Offers?.OfType<SpecialOfferWrapper>() ?? []];
        }
        catch (JsonException error)
        {
            NLog.FatalError("Failed to parse shop special offers!", error);
            return [];
        }
    }
}
