using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The offer for a new arena. It shows a row of the arena's best cards with a white light that moves over them from time to
/// time.
/// </summary>
public sealed class ArenaOfferRenderer : SpecialOfferRendererBase
{
    [Authored] private int MaxCards = 6;
    [Authored(Required = true)] private NList ArenaCards;

    private static GeneralMechanicsSettings Timing => Game.GeneralSettings!;

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Offer is not { } offer)
            return;
        UpdateCardList(offer);
        StopAllAnimations(skipCallback: true);
        StopAllTimers();
        AnimateCardRendersSequence();
        Repeat(Timing.SequenceRepatOn, AnimateCardRendersSequence);
    }

    private void UpdateCardList(SpecialOfferWrapper offer)
    {
        var cards = offer.ClientConfig?.ChestItemInfo is { } chest ? CardModel.Instance.NewCardsForRank(chest.Level) : [];
        ArenaCards.DataProvider = cards
            .Where(card => card.Rarity is not (CardRarity.Common or CardRarity.UndefinedRarity))
            .Take(MaxCards)
            .ToList();
        ArenaCards.ForceResize();
    }

    private void AnimateCardRendersSequence()
    {
        InvokeAfterSeconds(
            Timing.SequenceInitDelay, () => Wave(static (card, time, delay) => card.AnimateHidingImage(time, delay)));
        InvokeAfterSeconds(
            Timing.SecondSeqenceOffsetDelay, () => Wave(static (card, time, delay) => card.AnimateShowingImage(time, delay)));
    }

    private void Wave(Action<ArenaOfferCardRenderer, float, float> animate)
    {
        foreach (var card in ArenaCards.Renderers.OfType<ArenaOfferCardRenderer>())
            animate(card, Timing.CardRevealingDuration, card.Index * Timing.CardRevealingOffset);
    }
}
