namespace Gloamcraft.Framework;

/// <summary>The properties of an offer that is a promotion.</summary>
public class PromotionInfo
{
    /// <summary>A negative value means that there is no promotion.</summary>
    public int PromotionId { get; set; }
    public int Group { get; set; }
    public string? UIIdentifier { get; set; }
    public string? Percentage { get; set; }

    /// <summary>The product whose price is shown as the old price.</summary>
    public string? OldPriceFakeProductId { get; set; }
    public bool IsOnSale { get; set; }

    /// <summary>The <see cref="TokenOffer.Order"/> of the pack that this offer replaces.</summary>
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

    /// <summary>
    /// The remaining time, or -1 if there is no end. After the countdown was started, it follows the device's clock down to 0.
    /// </summary>
    public int SecondsUntilEnd
    {
        get => IsCountdownStarted ? Math.Max(0, (int)(AbsoluteDeadline - NTime.UtcNow).TotalSeconds) : field;
        init;
    } = -1;

    public bool IsCountdownStarted { get; private set; }
    public DateTime AbsoluteDeadline { get; private set; }
    public bool IsExpiring => SecondsUntilEnd >= 0;
    public bool HasExpired => SecondsUntilEnd == 0;
    public bool HasAdditionalItems => AdditionalItems is { Count: > 0 };

    public void StartCountdown()
    {
        if (IsCountdownStarted)
            return;
        if (SecondsUntilEnd < 1)
            throw new InvalidOperationException("Tried to start promotion countdown with not-positive value of secondsUntilEnd.");
        AbsoluteDeadline = NTime.UtcNow.AddSeconds(SecondsUntilEnd);
        IsCountdownStarted = true;
    }
}
