namespace Gloamcraft.Battle;

/// <summary>The settings of a unit card.</summary>
public partial class SpawnUnitSpellSettings : SpellSettings
{
    private const int LanesOfTheField = 3;

    public UnitType UnitType = UnitType.Melee;
    public bool SpawnInEveryLane;
    public int CountPerLane = 1;

    /// <summary>The unit may be placed beyond the front of the player's own units.</summary>
    public bool AnywhereInLane;

    public override UnitType UnitToSpawn => UnitType;

    protected override Spell? InstantiateSpell() => new SpawnUnitSpell();

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        if (CountPerLane >= 2)
            Append(list, LevelUpDiffKey.UnitTroopCount, SpawnInEveryLane ? CountPerLane * LanesOfTheField : CountPerLane);
    }
}
