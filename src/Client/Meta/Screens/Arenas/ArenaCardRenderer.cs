namespace Gloamcraft.Client;

/// <summary>A card that an arena brings. A click tells more of it.</summary>
public sealed class ArenaCardRenderer : BaseCardRenderer
{
    [Authored(Required = true)] private CardRenderer cardRenderer;

    /// <summary>Cards that the player hasn't found are grey.</summary>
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
