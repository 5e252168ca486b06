namespace Gloamcraft.Battle;

/// <summary>Draws cards for its caster.</summary>
public partial class DrawNextCardSpell : Spell<DrawNextCardSpellSettings>
{
    protected override void OnSettingsInitialized()
    {
        base.OnSettingsInitialized();
        name = "";
    }

    protected override void OnFirstAct()
    {
        MyWizardPlayer?.CardsInHand.AddNewCardsInDeck(Settings.AmountOfCards, true);
        Deactivate();
    }
}

public partial class DrawNextCardSpellSettings : SpellSettings<DrawNextCardSpell>
{
    public int AmountOfCards = 1;
}
