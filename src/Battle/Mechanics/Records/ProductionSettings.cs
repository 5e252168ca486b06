namespace Gloamcraft.Battle;

/// <summary>The rewards of the debug command that unlocks progress.</summary>
public partial class ProductionSettings : BaseMechanicsSettings
{
    public ChestType ChestType = ChestType.GoldChest;
    public int TargetLevel = 7;
    public bool SkippingTutorialsAllowed;
    public bool SkipTutorialsWithoutAsking;
    public int StartingRating = 10;
    public ChestPerRank NumberOfChestsPerLevel = new();
}
