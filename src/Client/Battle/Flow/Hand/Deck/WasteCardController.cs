using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Animates each draw. The cards rise from the deck and fly into the hand, or burn if the hand is full.</summary>
public class WasteCardController : NGroup
{
    private readonly List<CardInfo> cardsToAdd = [];
    private readonly List<CardInfo> cardsToWaste = [];

    [Authored] private List<NextCardRenderer> cardRenderers = [];

    /// <summary>Used for a card that a spell draws.</summary>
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

    /// <summary>If there are more cards than renderers, the remaining ones appear in the hand without an animation.</summary>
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

    /// <summary>
    /// Counts from the end of the row, because cards that are being cast are still in the wizard's hand but no longer in the
    /// row.
    /// </summary>
    private CardInHandRenderer? SlotFromEnd(int count) =>
        cardInHandList.GetRendererForIndex(cardInHandList.CardsInRow - count) as CardInHandRenderer;

    /// <param name="place">The distance from the centre, in card widths.</param>
    private void PullUp(NextCardRenderer renderer, float place, CardInfo card, CardInHandRenderer? slot)
    {
        renderer.Data = card;
        renderer.MoveTo(Width / 2f + (place - 0.5f) * renderer.Width, 0f);
        renderer.PullUpCardAnimation(waste: slot == null, slot);
    }
}
