using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>Why a player cannot give a card, in the order in which that is asked.</summary>
public enum DonationObstacle
{
    None,
    OwnRequest,
    NoCards,
    DailyLimit,
    RequestLimit,
    RequestFull,
}

/// <summary>Card requests and donations. Every level is that of the player who asks or gives.</summary>
public partial class GuildSettings
{
    /// <summary>In milliseconds: how long a request is open, and how long its maker must wait for the next.</summary>
    public long CardRequestDuration => CardRequestDurationHours * (long)TimeUtils.MilisecondsInHour;

    public bool DonationLocked(int playerLevel) => playerLevel < LevelToUnlockDonations;

    public int GetDailyDonationLimit(int level) => DonationInfoFor(level)?.DailyDonationLimit ?? 0;

    public int GetDonationLimitPerRequest(int level, CardRarity rarity) =>
        ValueFor(rarity, DonationInfoFor(level)?.DonationPerRequest) ?? 0;

    public int GetRequestAmountPerDonation(int level, CardRarity rarity) =>
        ValueFor(rarity, DonationInfoFor(level)?.RequestAmount) ?? 0;

    /// <summary>What a card counts towards the daily limit.</summary>
    public int GetDonatioPointsPerRarity(CardRarity rarity) => ValueFor(rarity, donationPointsPerRarity) ?? 1;

    public DonateRewardsPerRarity? GetRewardForDonation(SpellType type) =>
        DonateRewardsPerRarityPerLevel.Find(reward => reward.Rarity == RarityOf(type));

    public static CardRarity RarityOf(SpellType type) => SpellTypeUtil.SpellSettings(type)?.Rarity ?? CardRarity.UndefinedRarity;

    /// <summary>Knows nothing of what others have given meanwhile: that only the server can tell.</summary>
    /// <param name="spareCopies">What the donor has left of the card after giving; below 0 when there are too few.</param>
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

    /// <summary>None below the first entry; the last one holds for all higher levels.</summary>
    private CardsDonationInfo? DonationInfoFor(int level) => CardsDonationInfoPerLevel is [var first, ..] && level >= first.Level
        ? CardsDonationInfoPerLevel[Math.Min(level - first.Level, CardsDonationInfoPerLevel.Count - 1)]
        : null;
}
