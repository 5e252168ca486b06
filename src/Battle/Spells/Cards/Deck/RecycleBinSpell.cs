namespace Gloamcraft.Battle;

/// <summary>Discards the card whose index in the deck is encoded in the cast position.</summary>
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
