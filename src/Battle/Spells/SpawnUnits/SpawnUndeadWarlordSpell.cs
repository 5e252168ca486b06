/*
 * Extends the unit spell by adding skeleton entries for all lanes after the base entry, whichever
 * lane the card was cast in. The settings derive the skeletons' level from the card's level and
 * add it to the upgrade rows together with their total number.
 */
namespace Gloamcraft.Battle;

/// <summary>Summons the warlord, and skeletons in every lane.</summary>
public partial class SpawnUndeadWarlordSpell : SpawnUnitSpell
{
    protected override void CreateSpawnList(List<SpawnInfo> list)
    {
        base.CreateSpawnList(list);
        var settings = (SpawnUndeadWarlordSpellSettings)Settings;
        AddSpawnPositions(UnitType.SkeletonSwordsman, true, settings.NumberOfSekeletonsPerLane, settings.SkeletonLevelInfo, list);
    }
}

public partial class SpawnUndeadWarlordSpellSettings : SpawnUnitSpellSettings
{
    public int NumberOfSekeletonsPerLane;
    public int SkeletonLevelBonus;

    /// <summary>
    /// Follows the card's level: level 5 with a bonus of 2 gives skeletons of level 7.
    /// </summary>
    public LevelInfo SkeletonLevelInfo => new(Level + SkeletonLevelBonus, 0, SpellType.SpawnUnit_Skeleton);

    protected override Spell? InstantiateSpell() => new SpawnUndeadWarlordSpell();

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        var next = (SpawnUndeadWarlordSpellSettings)other;
        // Levels count from 0, so a skeleton level of 7 is shown as 8.
        Append(list, LevelUpDiffKey.SkeletonLevel, SkeletonLevelInfo.Level + 1, next.SkeletonLevelInfo.Level + 1);
        // Totals the three lanes, so 2 per lane are shown as 6. The number comes from this record
        // only.
        Append(list, LevelUpDiffKey.SkeletonCount, NumberOfSekeletonsPerLane * 3);
    }
}
