namespace Gloamcraft.Client;

/// <summary>When players are asked to rate the game.</summary>
public class RateThisAppSettings : NSettings<RateThisAppSettings>
{
    public bool Enabled { get; set; }
    public bool RewardUser { get; set; }
    public List<int>? NumberOfDaysBeforeRemindingUserArray { get; set; }
    public int NumberOfDaysUntilUserCanRateAgain { get; set; }
    public int NumberOfDaysBeforeUserCanRate { get; set; }
    public int FirstBucketSize { get; set; }
    public int SecondBucketSize { get; set; }
}

/// <summary>The game's own conditions.</summary>
public class RateThisAppSettingsZl : RateThisAppSettings
{
    public int MinArenaLevel = 1;
    public int NumOfConsuctiveWins = 3;
    public int DaysAfterDeclining = 3;

    /// <summary>0 means that a player who has rated is never asked again.</summary>
    public int DaysRepeatedRating;

    public new static RateThisAppSettingsZl? Instance => RateThisAppSettings.Instance as RateThisAppSettingsZl;
}
