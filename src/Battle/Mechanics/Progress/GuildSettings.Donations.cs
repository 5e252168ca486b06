using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>The reasons why a player cannot donate a card, in the order in which they are checked.</summary>
public enum DonationObstacle
{
    None,
    OwnRequest,
    NoCards,
    DailyLimit,
    RequestLimit,
    RequestFull,
}

/// <summary>Card requests and donations. Each level is that of the player who requests or donates.</summary>
public partial class GuildSettings
{
    /// <summary>
    /// In milliseconds. A request stays open for this time, and its author must wait as long before the next request.
    /// </summary>
    public long CardRequestDuration => CardRequestDurationHours * (long)TimeUtils.MilisecondsInHour;

    public bool DonationLocked(int playerLevel) => playerLevel < LevelToUnlockDonations;

    public int GetDailyDonationLimit(int level) => DonationInfoFor(level)?.DailyDonationLimit ?? 0;

    public int GetDonationLimitPerRequest(int level, CardRarity rarity) =>
        ValueFor(rarity, DonationInfoFor(level)?.DonationPerRequest) ?? 0;

    public int GetRequestAmountPerDonation(int level, CardRarity rarity) =>
        ValueFor(rarity, DonationInfoFor(level)?.RequestAmount) ?? 0;

    /// <summary>The number of points by which a card counts towards the daily limit.</summary>
    public int GetDonatioPointsPerRarity(CardRarity rarity) => ValueFor(rarity, donationPointsPerRarity) ?? 1;

    public DonateRewardsPerRarity? GetRewardForDonation(SpellType type) =>
        DonateRewardsPerRarityPerLevel.Find(reward => reward.Rarity == RarityOf(type));

    public static CardRarity RarityOf(SpellType type) => SpellTypeUtil.SpellSettings(type)?.Rarity ?? CardRarity.UndefinedRarity;

    /// <summary>Checks a donation without knowing what others have donated meanwhile. Only the server knows that.</summary>
    /// <param name="spareCopies">The copies that the donor has left after the donation. Negative if there are too few.</param>
    public DonationObstacle CheckDonation(CardRequestInfo request, long donor, int level, int spareCopies, int? dailyDonations)
    {
        var given = request.NumOfDonatedCard(donor);
        return request.userId == donor ? DonationObstacle.OwnRequest
            : spareCopies < 0 ? DonationObstacle.NoCards
            : dailyDonations >= GetDailyDonationLimit(level) ? DonationObstacle.DailyLimit
            : given >= GetDonationLimitPerRequest(level, RarityOf((SpellType)request.spellType)) ? DonationObstacle.RequestLimit
            : given >= request.requestedCount ? DonationObstacle.RequestFull
            : DonationObstacle.None;
    }

    private static int? ValueFor(CardRarity rarity, List<ValuePerCardRarity>? values)
    {
        for (var i = 0; i < values?.Count; i++)
        {
            if (values[i].Rarity == rarity)
                return values[i].Value;
        }
        return null;
    }

    /// <summary>Null below the level of the first entry. The last entry applies to all higher levels.</summary>
    private CardsDonationInfo? DonationInfoFor(int level) => CardsDonationInfoPerLevel is [var first, ..] && level >= first.Level
        ? CardsDonationInfoPerLevel[Math.Min(level - first.Level, CardsDonationInfoPerLevel.Count - 1)]
        : null;
}
