using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Animates each draw. The cards rise from the deck and fly into the hand, or burn if the hand is full.</summary>
public class WasteCardController : NGroup
{
    private readonly List<CardInfo> cardsToAdd = [];
    private readonly List<CardInfo> cardsToWaste = [];

    /// <summary>Used in turn, because the cards of the previous draw may still be moving.</summary>
    [Authored] private List<NextCardRenderer> cardRenderers = [];

    /// <summary>Burning cards stay where they are, so those of the next draw take their place.</summary>
    [Authored] private List<NextCardRenderer> wastedCardRenderers = [];

    [Authored(Required = true)] private CardInHandList cardInHandList;

    private int drawn;

    public void Initialize(WizardPlayer wizard)
    {
        var hand = wizard.CardsInHand;
        SafeSubscribe(hand.CardWasted, cardsToWaste.Add);
        SafeSubscribe(hand.CardAddedToHand, cardsToAdd.Add);
        SafeSubscribe(hand.CardAddingFinished, _ => OnDrawFinished());
    }

    private void OnDrawFinished()
    {
        // More burning cards would cover each other's names.
        var wasted = Math.Min(cardsToWaste.Count, wastedCardRenderers.Count);
        var last = cardsToAdd.Count + wasted - 1;
        // Cards for the hand may overlap, so that all of them rise beside the deck.
        for (var i = 0; i < cardsToAdd.Count; i++)
        {
            PullUp(cardRenderers[drawn++ % cardRenderers.Count], (i - last / 2f) / Math.Max(1, last), cardsToAdd[i],
                SlotFromEnd(cardsToAdd.Count - i));
        }
        for (var i = 0; i < wasted; i++)
            PullUp(wastedCardRenderers[i], Math.Min(1, last) / 2f - i, cardsToWaste[^(i + 1)], null);
        cardsToAdd.Clear();
        cardsToWaste.Clear();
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
