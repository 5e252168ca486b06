using System.Globalization;

namespace Gloamcraft.Models;

/// <summary>
/// Preferences that are stored on the device per account. The keys must not change, because existing installations use them.
/// </summary>
public static class UserPlayerPrefs
{
    public static readonly UserPrefsStruct UserNameUpdated = new("UserNameUpdated");
    public static readonly UserPrefsStruct LastUsedWizard = new("LastUsedWizard");
    public static readonly UserPrefsStruct BattleUnderWay = new("BattleUnderWay");
    public static readonly UserPrefsStruct ChestSlotsFull = new("ChestSlotsFull");
    public static readonly UserPrefsStruct GuildChatLastReadMessageTime = new("GuildChatLastReadMessageTime");
    public static readonly UserPrefsStruct GuildCardDonationsLastReadTime = new("GuildCardDonationsLastReadTime");
    public static readonly UserPrefsStruct GuildCardRequestsLastReadTime = new("GuildCardRequestsLastReadTime");
    public static readonly UserPrefsStruct CachedGuildName = new("CachedGuildID");
    public static readonly UserPrefsStruct GuildCardDonationUnlocked = new("GuildCardDonationUnlocked");
    public static readonly UserPrefsStruct GuildChestEventUnlocked = new("GuildChestEventUnlocked");
    public static readonly UserPrefsStruct LastGuildChestVictoryPoints = new("LastGuildChestVictoryPoints");
    public static readonly UserPrefsStruct LastGuildChestEventStartTime = new("LastGuildChestEventStartTime");
    public static readonly UserPrefsStruct LastGuildChestGuildTag = new("LastGuildChestGuildTag");
    public static readonly UserPrefsStruct GuildsSeenEventStarted = new("GuildsSeenEventStarted");
    public static readonly UserPrefsStruct SpecialOffersSeen = new("SpecialOffersSeen");
    public static readonly UserPrefsStruct RateThisAppWinningStreak = new("RateThisAppWinningStreak");
    public static readonly UserPrefsStruct RateThisAppDeclined = new("RateThisAppDeclinedTimestamp");
    public static readonly UserPrefsStruct RateThisAppConfirmed = new("RateThisAppConfirmedTimestamp");

    /// <summary>The storage key for the logged-in player.</summary>
    public static string UserKey(string key) => key + UserModel.Instance.UserId.ToString(CultureInfo.InvariantCulture);
}
