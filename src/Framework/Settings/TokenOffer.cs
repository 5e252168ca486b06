namespace Gloamcraft.Framework;

/// <summary>A product of the store, as the payment settings describe it and the store prices it.</summary>
public partial class TokenOffer
{
    public string? ProductId { get; set; }

    /// <summary>Gems.</summary>
    public int Amount { get; set; }
    public bool Hidden { get; set; }

    /// <summary>From 1 on it is a pack of the gem shop.</summary>
    public int Order { get; set; }
    public string? ImageId { get; set; }
    public bool MostPopular { get; set; }
    public bool BestValue { get; set; }
    public virtual string? Price { get; set; }
    public virtual string? PriceValue { get; set; }
    public virtual string? PriceCurrency { get; set; }
    public PromotionInfo? PromotionInfo { get; set; }
}

/// <summary>What makes an offer a promotion.</summary>
public partial class PromotionInfo
{
    /// <summary>Below 0 there is no promotion.</summary>
    public int PromotionId { get; set; }
    public int Group { get; set; }
    public string? UIIdentifier { get; set; }
    public string? Percentage { get; set; }

    /// <summary>The product whose price is shown as the old one.</summary>
    public string? OldPriceFakeProductId { get; set; }
    public bool IsOnSale { get; set; }

    /// <summary>The <see cref="TokenOffer.Order"/> of the pack that this one stands in for.</summary>
    public int PackageOrderToReplace { get; set; }
    public bool RemoveWhenSomethingIsBought { get; set; }
    public bool RemoveWhenThisOfferIsBought { get; set; }
    public string? StartingTime { get; set; }
    public int Priority { get; set; }
    public int MaxNumberOfTimesAPopupShouldBeShownPerDay { get; set; }
    public Dictionary<string, int> AdditionalItems { get; set; } = [];
    public List<string> NotificationTypesByDays { get; set; } = [];
    public List<string> PopupImageIds { get; set; } = [];
    public List<string> PopupHeaderKeys { get; set; } = [];
    public List<string> PopupTitleKeys { get; set; } = [];
    public List<string> PopupSubtitleKeys { get; set; } = [];
    public List<string> LiveNotificationImageIds { get; set; } = [];
    public List<string> LiveNotificationKeys { get; set; } = [];
    public string? OldValue { get; set; }
    public bool WasShownInThisSession { get; set; }

    /// <summary>-1 for no end.</summary>
    public int SecondsUntilEnd { get; set; } = -1;
    public bool IsCountdownStarted { get; set; }
}
