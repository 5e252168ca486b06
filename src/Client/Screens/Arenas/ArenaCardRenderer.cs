namespace Gloamcraft.Client;

/// <summary>A card that an arena unlocks. A click opens its description.</summary>
public sealed class ArenaCardRenderer : BaseCardRenderer
{
    [Authored(Required = true)] private CardRenderer cardRenderer;

    /// <summary>If true, cards that the player has not found yet are grey.</summary>
    [Authored] private bool IncludeCardIsFound;

    protected override void DataChanged()
    {
        base.DataChanged();
        if (SpellDefinition is not { } card)
            return;
        if (IncludeCardIsFound && !CardModel.Instance.IsCardAlreadyFound(card.SpellType))
            cardRenderer.SetDisabled();
        else
            cardRenderer.SetEnabled();
    }

    protected override void OnCardTap()
    {
        base.OnCardTap();
        AudioSystem.PostEvent("UI_LEVELUP_CARD_TAP");
        if (SpellDefinition is { } card)
            CardInfoPopup.ShowJustLooking(card, this);
    }
}
