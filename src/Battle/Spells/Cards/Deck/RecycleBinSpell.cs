namespace Gloamcraft.Battle;

/// <summary>Discards the card whose place in the deck the cast position names.</summary>
public partial class RecycleBinSpell : Spell<RecycleBinSpellSettings>
{
    public int RemovedCardIndex => MathNFloat.ToInt(CastPosition.x);

    public CardInfo? RemovedCard => MyWizardPlayer?.Deck.GetCard(RemovedCardIndex);

    protected override void OnSettingsInitialized()
    {
        base.OnSettingsInitialized();
        name = "";
    }

    protected override void OnFirstAct()
    {
        if (RemovedCard is { } card)
            MyWizardPlayer!.CardsInHand.RemoveCardFromHand(card, true);
        Deactivate();
    }
}

public partial class RecycleBinSpellSettings : SpellSettings<RecycleBinSpell>;
