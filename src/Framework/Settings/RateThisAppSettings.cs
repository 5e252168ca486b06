/*
 * Holds values for other code to read and decides nothing itself; Enabled starts as false, and the
 * list of days is null until it is set.
 */
namespace Gloamcraft.Framework;

/// <summary>Says when players are asked to rate the game.</summary>
[InjectInstantiator(InjectionOrder.Util)]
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
