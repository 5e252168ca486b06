namespace Gloamcraft.Battle;

/// <summary>All settings of guilds: limits, prices, unlock levels, donations and the guild chest.</summary>
public partial class GuildSettings : SerializableSettings
{
    public const int LongestName = 16, LongestDescription = 120;

    public int MaxNumberOfMemberPerGuild = 30;
    public int MaxNumberOfCoLeadersPerGuild = 5;
    [NotStreamed] public Price CostToCreateGuild = new(CurrencyType.Soft, 5000);
    public int GuildFriendlyBattleRequestDurationInSeconds = 30;
    public int CardRequestDurationHours = 7;
    public int MaxCardRequests = 100;

    /// <summary>The delay in seconds between typing and searching.</summary>
    public int SearchDuration = 1;

    public int LevelToUnlockGuilds = 8;
    public int LevelToUnlockDonations = 10;
    public int LevelToUnlockChests = 11;
    public int MinimumEmblemId = 1;
    public int MaximumEmblemId = 148;
    [NotStreamed] public bool GuildEventEnabled;
    public int MaxNameLength;
    public int MaxDescriptionLength;
    [NotStreamed] public List<CustomDate> customDates = new();
    [NotStreamed] public List<ValuePerCardRarity> donationPointsPerRarity = new();
    [NotStreamed] public TestChestCycle? TestCycle;
    [NotStreamed] public List<DonateRewardsPerRarity> DonateRewardsPerRarityPerLevel = new();

    /// <summary>Sorted by ascending player level, without gaps.</summary>
    [NotStreamed] public List<CardsDonationInfo> CardsDonationInfoPerLevel = new();

    /// <summary>Entry i holds the points needed to get from chest level i to the next.</summary>
    public List<int> battleCurrencyForNextLevel = new();

    public bool GuildsLocked(int playerLevel) => playerLevel < LevelToUnlockGuilds;

    public class ValuePerCardRarity
    {
        public CardRarity Rarity;
        public int Value;
    }

    /// <summary>The donation limits for a player level.</summary>
    public class CardsDonationInfo
    {
        public int Level;
        public List<ValuePerCardRarity> DonationPerRequest = new();
        public List<ValuePerCardRarity> RequestAmount = new();
        public int DailyDonationLimit;
    }

    /// <summary>One period of the guild chest. The dates are written as text.</summary>
    public class CustomDate
    {
        public string StartDate = "";
        public string EndDate = "";
        public string TeaseDate = "";
    }

    /// <summary>A generated period of the guild chest for tests. The durations are written as text.</summary>
    public class TestChestCycle
    {
        public string PauseDuration = "";
        public string EventDuration = "";
        public string TeaseDuration = "";
    }

    public class DonateRewardsPerRarity
    {
        public CardRarity Rarity;
        public int RewardInXp;
        public int RewardInGold;
    }
}
