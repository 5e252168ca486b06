using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Shows each draw: its cards rise out of the deck and fly into the hand, or burn when that is full.</summary>
public class WasteCardController : NGroup
{
    private readonly List<CardInfo> cardsToAdd = [];
    private readonly List<CardInfo> cardsToWaste = [];

    [Authored] private List<NextCardRenderer> cardRenderers = [];

    /// <summary>For a card that a spell draws.</summary>
    [Authored] private NextCardRenderer? extraCardRenderer;

    [Authored(Required = true)] private CardInHandList cardInHandList;

    private CardInfo? extraCardInfo;

    public void Initialize(WizardPlayer wizard)
    {
        var hand = wizard.CardsInHand;
        SafeSubscribe(hand.CardWasted, cardsToWaste.Add);
        SafeSubscribe(hand.CardAddedToHand, OnCardAdded);
        SafeSubscribe(hand.ExtraCardDrawn, OnExtraCardDrawn);
        SafeSubscribe(hand.CardAddingFinished, _ => OnDrawFinished());
    }

    private void OnCardAdded(CardInfo card)
    {
        if (card == extraCardInfo)
            extraCardInfo = null;
        else
            cardsToAdd.Add(card);
    }

    private void OnExtraCardDrawn(CardInfo card)
    {
        extraCardInfo = card;
        if (extraCardRenderer != null)
            PullUp(extraCardRenderer, 0f, card, SlotFromEnd(1));
    }

    /// <summary>The hand shows by itself what there is no renderer for.</summary>
    private void OnDrawFinished()
    {
        var shown = Math.Min(cardsToAdd.Count + cardsToWaste.Count, cardRenderers.Count);
        for (var i = 0; i < shown; i++)
        {
            var place = i - (shown - 1) / 2f;
            if (i < cardsToAdd.Count)
                PullUp(cardRenderers[i], place, cardsToAdd[i], SlotFromEnd(cardsToAdd.Count - i));
            else
                PullUp(cardRenderers[i], place, cardsToWaste[i - cardsToAdd.Count], null);
        }
        cardsToAdd.Clear();
        cardsToWaste.Clear();
        extraCardInfo = null;
    }

    /// <summary>Cards that are being cast have left the row, so places in the wizard's hand aren't the slots' places.</summary>
    private CardInHandRenderer? SlotFromEnd(int count) =>
        cardInHandList.GetRendererForIndex(cardInHandList.CardsInRow - count) as CardInHandRenderer;

    /// <param name="place">In widths of a card from the middle.</param>
    private void PullUp(NextCardRenderer renderer, float place, CardInfo card, CardInHandRenderer? slot)
    {
        renderer.Data = card;
        renderer.MoveTo(Width / 2f + (place - 0.5f) * renderer.Width, 0f);
        renderer.PullUpCardAnimation(waste: slot == null, slot);
    }
}
