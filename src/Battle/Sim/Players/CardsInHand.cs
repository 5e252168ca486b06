namespace Gloamcraft.Battle;

/// <summary>The hand, drawn from a shuffled copy of the deck that is refilled whenever it runs empty.</summary>
public sealed partial class CardsInHand
{
    public readonly List<CardInfo> Cards = new();
    public int CardLimit;
    public readonly DeckInfo Deck;
    public readonly NDelegate<CardInfo> CardInHandRemoved = new();
    public readonly NDelegate<CardInfo> CardAddedToHand = new();
    public readonly NDelegate<int> CardAddingFinished = new();
    public readonly NDelegate<CardInfo> CardWasted = new();
    public readonly NDelegate<CardInfo> ExtraCardDrawn = new();
    public readonly List<CardInfo> PoolOfCards = new();

    [Shell]
    public CardsInHand(DeckInfo deck, int startingHandSize, int handLimit)
    {
        Deck = deck;
        CardLimit = handLimit;
    }

    [Shell]
    public CardInfo? GetNextCard() => null;

    [Shell]
    public void AddNewCardsInDeck(int amount, bool extraDraw)
    {
    }

    [Shell]
    public void RemoveCardFromHand(CardInfo card, bool played)
    {
    }
}
