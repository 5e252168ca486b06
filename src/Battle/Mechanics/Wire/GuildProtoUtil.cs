/*
 * Converts the guild rules, including donation limits, chest levels and event dates. The
 * conversion of GuildSettings handles its nested lists with Select(ToProto), where the element
 * type chooses the overload. Dates and durations are stored as text, parsed with the invariant
 * culture and turned into epoch timestamps in Cycle. The overload for TestChestCycle is separate
 * from this path: it needs the end of the previous event, so passing each end to the next call
 * forms a chain.
 */
using System.Globalization;
using System.Linq;
using static Gloamcraft.Protocol.ClanChestSettings;
using Message = Gloamcraft.Protocol.GuildSettings;

namespace Gloamcraft.Battle;

/// <summary>Converts the guild rules into protocol messages.</summary>
public static class GuildProtoUtil
{
    /// <summary>
    /// The creation cost is split into amount and currency, which belong together. A custom date
    /// that cannot be parsed throws a FormatException, so one bad text stops the whole conversion.
    /// </summary>
    public static Message ToProto(this GuildSettings guilds) => new()
    {
        maxCardRequests = guilds.MaxCardRequests,
        cardsDonationInfoPerLevel = { guilds.CardsDonationInfoPerLevel.Select(ToProto) },
        createCost = guilds.CostToCreateGuild.Amount,
        createCostCurrency = guilds.CostToCreateGuild.Type,
        maxNameLength = guilds.MaxNameLength,
        maxDescriptionLength = guilds.MaxDescriptionLength,
        maxMembers = guilds.MaxNumberOfMemberPerGuild,
        maxCoLeaders = guilds.MaxNumberOfCoLeadersPerGuild,
        chest = new()
        {
            customDates = { guilds.customDates.Select(ToProto) },
            levels = { guilds.battleCurrencyForNextLevel.Select(ChestLevel) },
        },
        levelToUnlock = guilds.LevelToUnlockGuilds,
        levelToUnlockDonations = guilds.LevelToUnlockDonations,
        levelToUnlockChests = guilds.LevelToUnlockChests,
        donationPointsPerRarity = { guilds.donationPointsPerRarity.Select(ToProto) },
        donateRewardsPerRarity = { guilds.DonateRewardsPerRarityPerLevel.Select(ToProto) },
        cardRequestDurationHours = guilds.CardRequestDurationHours,
    };

    /// <summary>
    /// Request sizes and donations are listed per rarity, but the daily limit is a single number
    /// for the level.
    /// </summary>
    public static Message.CardsDonationInfoPerLevel ToProto(this GuildSettings.CardsDonationInfo limits) => new()
    {
        level = limits.Level,
        donationPerRequest = { limits.DonationPerRequest.Select(ToProto) },
        requestAmount = { limits.RequestAmount.Select(ToProto) },
        dailyDonationLimit = limits.DailyDonationLimit,
    };

    public static Message.ValuePerCardRarity ToProto(this GuildSettings.ValuePerCardRarity entry) =>
        new() { rarity = entry.Rarity, value = entry.Value };

    public static Message.DonateRewardsPerRarity ToProto(this GuildSettings.DonateRewardsPerRarity reward) =>
        new() { rarity = reward.Rarity, rewardInXp = reward.RewardInXp, rewardInGold = reward.RewardInGold };

    /// <summary>Dates without a time zone are in local time.</summary>
    public static CustomCycle ToProto(this GuildSettings.CustomDate dates) =>
        Cycle(Date(dates.TeaseDate), Date(dates.StartDate), Date(dates.EndDate));

    /// <summary>The period that starts after the given end time and the configured pause.</summary>
    public static CustomCycle ToProto(this GuildSettings.TestChestCycle cycle, DateTime previousEventEnd)
    {
        // If the previous event ended at 10:00, a pause of "01:00:00", a tease of "00:30:00" and a
        // duration of "02:00:00" give a tease at 10:30, a start at 11:00 and an end at 13:00. The
        // tease is counted back from the start, so it lies within the pause unless it is longer
        // than the pause.
        var start = previousEventEnd + Span(cycle.PauseDuration);
        return Cycle(start - Span(cycle.TeaseDuration), start, start + Span(cycle.EventDuration));
    }

    /// <summary>
    /// Select passes the position as the level, so levels count from 0: the points 100 and 250
    /// become level 0 with 100 and level 1 with 250. Reordering the list therefore changes the
    /// levels.
    /// </summary>
    private static BattleCurrencyPerLevel ChestLevel(int points, int level) =>
        new() { level = level, battleCurrencyNeeded = points };

    /// <summary>
    /// The invariant culture reads the month before the day in dates with slashes, whatever the
    /// system language. A text with an offset is converted to local time.
    /// </summary>
    private static DateTime Date(string text) => DateTime.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// A number without colons means days: "2" is two days, while "2:00" is two hours.
    /// </summary>
    private static TimeSpan Span(string text) => TimeSpan.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Both kinds of event end here, so their dates are converted to timestamps in the same way.
    /// </summary>
    private static CustomCycle Cycle(DateTime tease, DateTime start, DateTime end) => new()
    {
        teaseDate = TimeUtils.ToEpochTimestamp(tease),
        startDate = TimeUtils.ToEpochTimestamp(start),
        endDate = TimeUtils.ToEpochTimestamp(end),
    };
}
