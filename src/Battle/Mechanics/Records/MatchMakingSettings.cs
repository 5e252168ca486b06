namespace Gloamcraft.Battle;

/// <summary>Rating constants, and when and which bots players meet. Only the server uses them.</summary>
public partial class MatchMakingSettings : SerializableSettings
{
    public float KTime;
    public int LastOpponentsExcludeCount;
    public float eloK;
    public float eloDivider;
    public float loosingDivider;
    public int botsMaxLevel;
    public int botsMaxLoseStreak;
    public bool waitingBotOn;
    public bool losingBotOn;
    public float losingBotLevelDivider;
    public BotWaitingTimeTable waitingTimeForBots = new();
    public BotLevelTable botLevel = new();
    public int winRateMaxLevel;
    public int winRateLoses;
    [NotStreamed] public List<DesiredWinRate> desiredWinRate = new();
    [NotStreamed] public List<BotDifficultySettings> botDifficultySettings = new();
    [NotStreamed] public List<BotStrengthCapSettings> botStrengthCapSettings = new();
    public float ChallengeTimeout = float.MaxValue;
    public int maxEasyBotActivationLevel = 5;
    public float botWinLevelIncrement;
    public float botLoseLevelDecrement;
    public int botMinLevel;
    public int botOptimalLevelProbability;
    public int botMinusOneLevelProbability;
    public int botPlusOneLevelProbability;
    public bool botRandomizeLevels;
    public float overtimeRatingModifierWinner;
    public float overtimeRatingModifierLooser;

    /// <summary>The desired win rate of players up to a rating.</summary>
    public class DesiredWinRate
    {
        public int maxRating;
        public float desiredWinRate;
    }

    public class BotDifficultySettings
    {
        public BotDifficulty difficulty;
        public double lowerBound;
        public double middle;
        public double higherBound;
        public int arenaLevel;
        public double weight;
    }

    /// <summary>The maximum strength of bots for players up to a rating.</summary>
    public class BotStrengthCapSettings
    {
        public int maxRating;
        public double minStrength;
        public double maxStrength;
    }
}

public partial class BotWaitingTimeTable : NiceTable
{
    public BotWaitingTimeTable()
    {
        RowDescription = "Level";
        Columns = ["Min waiting time", "Max waiting time"];
    }

    public int GetMinValue(int level) => GetValue(level, 0);

    public int GetMaxValue(int level) => GetValue(level, 1);
}

public partial class BotLevelTable : NiceTableFloat
{
    public BotLevelTable()
    {
        RowDescription = "Level";
        Columns = ["Common Avg Level", "Rare Avg Level", "Epic Avg Level"];
    }

    public float GetCommonAvgLevel(int level) => GetValue(level, 0);

    public float GetRareAvgLevel(int level) => GetValue(level, 1);

    public float GetEpicAvgLevel(int level) => GetValue(level, 2);
}

/// <summary>The initial state of a new account.</summary>
public partial class RegistrationSettings : SerializableSettings
{
    public int startGold = 100;
    public int startPremiumCurrency = 50;
    public int StartExperience = 6;
    public List<SpellType> startingCards = new();
    public WizardType StartingWizard = WizardType.Paragon;
    public List<UpgradeCurrencyReward> UpgradeItems = new();

    public int StartGold => startGold;
    public int StartPremiumCurrency => startPremiumCurrency;
    public List<SpellType> StartingCards => startingCards;
}
