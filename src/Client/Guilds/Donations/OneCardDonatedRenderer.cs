/*
 * Shows one slot of a card request: an empty slot gets the fixed empty icon whatever its rarity,
 * while a donated card's sprite name ends in its rarity's name.
 */
namespace Gloamcraft.Client;

public readonly record struct DonatedCardItemInfo(CardRarity CardRarity, bool IsEmpty);

/// <summary>One of the requested cards, either donated or still missing.</summary>
public sealed class OneCardDonatedRenderer : NRenderer
{
    [Authored(Required = true)] private UISprite CardSprite;

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is DonatedCardItemInfo card)
            CardSprite.SpriteName = card.IsEmpty ? "ui_cardIcon_empty" : "ui_cardIcon_rarity" + EnumUtil.NameOf(card.CardRarity);
    }
}
