using System.Globalization;
using System.Linq;
using System.Text.Json.Serialization;

namespace Gloamcraft.Framework;

/// <summary>A product of the store, as the payment settings describe it and the store prices it.</summary>
public class TokenOffer
{
    private DateTime backAt;

    public string? ProductId { get; set; }

    /// <summary>Gems.</summary>
    public int Amount { get; set; }
    public bool Hidden { get; set; }

    /// <summary>From 1 on it is a pack of the gem shop.</summary>
    public int Order { get; set; }
    public string? ImageId { get; set; }
    public bool MostPopular { get; set; }
    public bool BestValue { get; set; }

    /// <summary>In the store's words. That a product costs nothing is said in the language that the player has now.</summary>
    public string? Price
    {
        get => IsWithoutCharge ? NLocalization.Get(GoogleBillingUtil.NoChargeKey) : field;
        set;
    }

    public string? PriceValue { get; set; }
    public string? PriceCurrency { get; set; }
    public PromotionInfo? PromotionInfo { get; set; }

    public bool IsPromotion => PromotionInfo is { PromotionId: >= 0 };
    public bool IsAvailable => !Hidden && !(IsPromotion && PromotionInfo!.HasExpired);
    public bool IsGemOffer => Order > 0;
    private bool IsWithoutCharge => decimal.TryParse(PriceValue, CultureInfo.InvariantCulture, out var value) && value == 0;

    /// <summary>Until it can be bought again; zero or less when that is now.</summary>
    [JsonIgnore] public TimeSpan Wait => backAt - NTime.UtcNow;

    public void WaitFor(TimeSpan wait) => backAt = NTime.UtcNow + wait;

    /// <summary>
    /// Gives each promotion the price that it is cheaper than: that of its stand-in product, or of the regular pack of the same
    /// size. One that has neither is hidden.
    /// </summary>
    public static void SetOldValueToPromotions(List<TokenOffer> offers, Dictionary<string, string> storePrices)
    {
        foreach (var offer in offers.Where(offer => offer is { IsPromotion: true, Hidden: false }))
        {
            var promotion = offer.PromotionInfo!;
            if (storePrices.TryGetValue(promotion.OldPriceFakeProductId ?? "", out var price))
                promotion.OldValue = price;
            else if (offers.FindLast(other => !other.IsPromotion && other.Amount == offer.Amount) is { } regular)
                promotion.OldValue = regular.Price;
            else
                offer.HideForLackOfOldPrice();
        }
    }

    private void HideForLackOfOldPrice()
    {
        Hidden = true;
        var which = FormattableString.Invariant($"productId={ProductId},group={PromotionInfo!.Group},amount={Amount}");
        new NLogger(nameof(TokenOffer)).FatalError($"Promotional offer ({which}) cannot be initialized with old value");
    }
}
