namespace Gloamcraft.Battle;

/// <summary>What the debug shortcut that unlocks progress gives.</summary>
public partial class ProductionSettings : BaseMechanicsSettings
{
    public ChestType ChestType = ChestType.GoldChest;
    public int TargetLevel = 7;
    public bool SkippingTutorialsAllowed;
    public bool SkipTutorialsWithoutAsking;
    public int StartingRating = 10;
    public ChestPerRank NumberOfChestsPerLevel = new();
}
