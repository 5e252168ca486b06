namespace Gloamcraft.Battle;

[Shell]
public partial class SpawnUnitSpellSettings : SpellSettings
{
    protected override Spell? InstantiateSpell() => new SpawnUnitSpell();
}

[Shell]
public partial class SpawnShapeShifterSpellSettings : SpawnUnitSpellSettings
{
    /// <summary>The level at which a shape shifter takes the form of a unit of that rarity.</summary>
    [Shell]
    public static int LevelFor(CardRarity rarity, int level) => level;
}
