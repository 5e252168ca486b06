using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>One of the cards of the day.</summary>
public class ShopCardsRenderer : ShopWareRenderer
{
    public static readonly EventType BuySpellClicked = EventManager.CreateEventType();

    [Authored(Required = true)] private CardRenderer cardRenderer;
    [Authored(Required = true)] private NLocalizedLabel spellName;
    [Authored(Required = true)] private NComponent cardBoughtGroup;
    [Authored(Required = true)] private CardRendererUpgradeGlow upgradeGlow;

    /// <summary>The player's own card, or one at the lowest level.</summary>
    public SpellDefinition? SpellDefinition { get; private set; }
    public SpellOfferInfo SpellOfferInfo => (SpellOfferInfo)Data!;

    protected override EventType Clicked => BuySpellClicked;
    protected override string SoundName => "SPELL";

    protected override void DataChanged()
    {
        base.DataChanged();
        var offer = SpellOfferInfo;
        var type = (SpellType)offer.spellType;
        var card = SpellDefinition = CardModel.Instance.GetSpellDefintion(type) ?? SpellTypeUtil.SpellDefinition(type);
        cardRenderer.Data = card;
        spellName.LocalizationMethod = () => $"{card.SpellSettings!.Title} x{offer.spellCount.ToStringLookup()}";
        BuyButton.SetPrice(offer.GetProperCurrencyType(), offer.Cost());
        ShowBought(offer.bought);
    }

    private void ShowBought(bool isBought)
    {
        if (isBought)
            cardRenderer.SetDisabled();
        else
            cardRenderer.SetEnabled();
        BuyButton.VisibleAndEnabled = upgradeGlow.Visible = Enabled = !isBought;
        cardBoughtGroup.Visible = isBought;
        (spellName.Alpha, Alpha) = isBought ? (0.5f, 0.6f) : (1f, 1f);
        cardRenderer.CardIcon!.Alpha = 1f;
    }
}
