namespace Gloamcraft.Battle;

/// <summary>Holds a number among the records of cards; no spell or card comes of it.</summary>
public partial class TestSpellSettings : SpellSettings
{
    public override CardInfo CreateCard(WizardPlayer? wizard) => null!;

    protected override Spell? InstantiateSpell() => null;
}
