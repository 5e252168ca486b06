using System.Linq;

namespace Gloamcraft.Battle;

/// <summary>
/// The cards in a player's hand. They are drawn from a shuffled copy of the deck, which is refilled when it is empty.
/// </summary>
public sealed partial class CardsInHand
{
    /// <summary>In the order in which they were drawn. After a refill the hand can contain the same card twice.</summary>
    public readonly List<CardInfo> Cards = new();

    public int CardLimit;
    public readonly DeckInfo Deck;
    public readonly NDelegate<CardInfo> CardInHandRemoved = new();
    public readonly NDelegate<CardInfo> CardAddedToHand = new();

    /// <summary>The argument is the number of cards requested.</summary>
    public readonly NDelegate<int> CardAddingFinished = new();

    /// <summary>Raised when a card is drawn while the hand is full. The card is discarded until the next refill.</summary>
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
            // The sort must be stable, so that cards with equal priority keep their order on every peer and in every framework
            // version.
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

    /// <summary>Whether the player can play the card now. Drawing and discarding cards is always possible.</summary>
    public bool Offers(CardInfo card) =>
        card == Deck.DrawNextCardSpellCard || card == Deck.RecycleBinCard || Cards.Contains(card);

    /// <summary>Takes the next card from the pool, or returns null if the deck is empty.</summary>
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

    /// <summary>The removed card does not return to the pool until the next refill.</summary>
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
