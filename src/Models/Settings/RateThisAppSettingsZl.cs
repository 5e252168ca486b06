namespace Gloamcraft.Models;

/// <summary>The conditions for asking for a rating in this game.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(RateThisAppSettings))]
public class RateThisAppSettingsZl : RateThisAppSettings
{
    public int MinArenaLevel = 1;
    public int NumOfConsuctiveWins = 3;
    public int DaysAfterDeclining = 3;

    /// <summary>0 means that a player who has rated the game is not asked again.</summary>
    public int DaysRepeatedRating;

    public static new RateThisAppSettingsZl? Instance => RateThisAppSettings.Instance as RateThisAppSettingsZl;
}
