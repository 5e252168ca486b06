using System.Linq;

namespace Gloamcraft.Battle;

/// <summary>The hand, drawn from a shuffled copy of the deck that is refilled whenever it runs empty.</summary>
public sealed partial class CardsInHand
{
    /// <summary>In drawing order. After a refill the same card may be in it twice.</summary>
    public readonly List<CardInfo> Cards = new();

    public int CardLimit;
    public readonly DeckInfo Deck;
    public readonly NDelegate<CardInfo> CardInHandRemoved = new();
    public readonly NDelegate<CardInfo> CardAddedToHand = new();

    /// <summary>Told how many cards were asked for.</summary>
    public readonly NDelegate<int> CardAddingFinished = new();

    /// <summary>A card was drawn into a full hand and is lost until the next refill.</summary>
    public readonly NDelegate<CardInfo> CardWasted = new();

    public readonly NDelegate<CardInfo> ExtraCardDrawn = new();
    public readonly List<CardInfo> PoolOfCards = new();

    public CardsInHand(DeckInfo deck, int startingHandSize, int handLimit)
    {
        Deck = deck;
        CardLimit = handLimit;
        PoolOfCards.AddRange(deck.CardList);
        if (deck.EnabledShuffling)
            ShufflePool();
        if (deck.RigDraw)
        {
            // Equal cards keep their order, on every peer and in every version of the framework.
            var rigged = PoolOfCards.OrderByDescending(card => card.RiggedDraw).ToList();
            PoolOfCards.Clear();
            PoolOfCards.AddRange(rigged);
        }
        for (var i = 0; i < startingHandSize; i++)
        {
            if (GetNextCard() is { } card)
                Cards.Add(card);
        }
    }

    /// <summary>Whether it can be played: drawing and burning cards are always at hand.</summary>
    public bool Offers(CardInfo card) =>
        card == Deck.DrawNextCardSpellCard || card == Deck.RecycleBinCard || Cards.Contains(card);

    /// <summary>Takes the next card out of the pool, or none of an empty deck.</summary>
    public CardInfo? GetNextCard()
    {
        if (PoolOfCards.Count == 0)
        {
            PoolOfCards.AddRange(Deck.CardList);
            ShufflePool();
        }
        if (PoolOfCards.Count == 0)
            return null;
        var card = PoolOfCards[0];
        PoolOfCards.RemoveAt(0);
        return card;
    }

    public void AddNewCardsInDeck(int amount, bool extraDraw)
    {
        for (var i = 0; i < amount; i++)
        {
            if (GetNextCard() is not { } card)
                continue;
            if (Cards.Count >= CardLimit)
            {
                CardWasted.Dispatch(card);
                continue;
            }
            Cards.Add(card);
            if (extraDraw)
                ExtraCardDrawn.Dispatch(card);
            CardAddedToHand.Dispatch(card);
        }
        CardAddingFinished.Dispatch(amount);
    }

    /// <summary>The card goes back neither to the deck's pool nor anywhere else: only a refill brings it back.</summary>
    public void RemoveCardFromHand(CardInfo card, bool played)
    {
        var index = Cards.IndexOf(card);
        if (index < 0)
            return;
        if (played)
        {
            for (var i = 0; i < Deck.CardList.Count; i++)
                Deck.CardList[i].OnCardPlayed(card);
        }

        Cards.RemoveAt(index);
        CardInHandRemoved.Dispatch(card);
    }

    private void ShufflePool() => Deck.Wizard.Simulator.RandomnessProvider.Shuffle(PoolOfCards);
}
