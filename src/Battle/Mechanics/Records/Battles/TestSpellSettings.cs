namespace Gloamcraft.Battle;

/// <summary>Reserves a number among the card records. There is no spell or card for it.</summary>
public partial class TestSpellSettings : SpellSettings
{
    public override CardInfo CreateCard(WizardPlayer? wizard) => null!;

    protected override Spell? InstantiateSpell() => null;
}
