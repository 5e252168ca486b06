/*
 * Extends the unit spell with a speed bonus that is read from its settings; InstantiateSpell
 * creates the spell that casts its settings back to this type.
 */
namespace Gloamcraft.Battle;

public partial class SpawnUnitOrvessaSpell : SpawnUnitSpell
{
    /// <summary>The speed that the summoned leader adds to the units in its lane.</summary>
    public NFloat WalksSpeedAbsoluteIncrease => ((SpawnUnitOrvessaSpellSettings)Settings).WalksSpeedAbsoluteIncrease;
}

public partial class SpawnUnitOrvessaSpellSettings : SpawnUnitSpellSettings
{
    public NFloat WalksSpeedAbsoluteIncrease;

    protected override Spell? InstantiateSpell() => new SpawnUnitOrvessaSpell();

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        // Uses the overload with one value, so the row appears even for 0 and shows no change
        // between levels.
        Append(list, LevelUpDiffKey.UnitSpeedIncrease, WalksSpeedAbsoluteIncrease);
    }
}
