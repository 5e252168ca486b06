using System.Globalization;
using System.Linq;
using System.Text.Json.Serialization;

namespace Gloamcraft.Framework;

/// <summary>A product with the data from the payment settings and its price in the store.</summary>
public class TokenOffer
{
    private DateTime backAt;

    public string? ProductId { get; set; }

    /// <summary>The number of gems.</summary>
    public int Amount { get; set; }
    public bool Hidden { get; set; }

    /// <summary>Packs of the gem shop have a value of at least 1.</summary>
    public int Order { get; set; }
    public string? ImageId { get; set; }
    public bool MostPopular { get; set; }
    public bool BestValue { get; set; }

    /// <summary>The price as the store formats it. The text for free products is in the player's current language.</summary>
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

    /// <summary>The time until the product can be bought again. It is zero or negative when it can be bought now.</summary>
    [JsonIgnore] public TimeSpan Wait => backAt - NTime.UtcNow;

    public void WaitFor(TimeSpan wait) => backAt = NTime.UtcNow + wait;

    /// <summary>
    /// Sets the old price of each promotion. It is that of the product that the promotion names, or else of the regular pack with
    /// the same amount. Promotions without either are hidden.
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
