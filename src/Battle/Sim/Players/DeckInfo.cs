namespace Gloamcraft.Battle;

/// <summary>A player's cards in one battle. In messages a card is identified by its index in this list.</summary>
public sealed partial class DeckInfo
{
    public const int DrawNextCardIndex = -200;
    public const int RecycleBinCardIndex = -300;

    public readonly WizardPlayer Wizard;

    /// <summary>True if at least one card has a draw priority in the first pass through the deck.</summary>
    public bool RigDraw;

    public CardInfo? DrawNextCardSpellCard;
    public CardInfo? RecycleBinCard;
    public readonly List<CardInfo> CardList = new();

    /// <summary>The number of cards drawn at each increase of the mana cap.</summary>
    public int NextCardAmount;

    /// <summary>The time in seconds after which that number increases by one. This happens once per battle.</summary>
    private NFloat nextCardIncrementDuration;

    public DeckInfo(WizardPlayer wizard)
    {
        Wizard = wizard;
        var settings = wizard.Simulator.BattleData.Settings;
        NextCardAmount = settings.NextCardsStart;
        nextCardIncrementDuration = settings.NextCardIncrementDuration;
        DrawNextCardSpellCard = SpellTypeUtil.SpellSettings(SpellType.Deck_DrawNextCard)?.CreateCard(wizard);
        RecycleBinCard = SpellTypeUtil.SpellSettings(SpellType.Deck_RecycleBin)?.CreateCard(wizard);
        var owned = wizard.Data.Wizard?.CardsReadonly;
        for (var i = 0; i < owned?.Count; i++)
            AddCard(owned[i]);
        if (EnabledShuffling)
            wizard.Simulator.RandomnessProvider.Shuffle(CardList);
    }

    public bool EnabledShuffling => Wizard.Data.EnabledShuffling;

    public CardInfo? GetCard(int index) => index switch
    {
        DrawNextCardIndex => DrawNextCardSpellCard,
        RecycleBinCardIndex => RecycleBinCard,
        _ => index >= 0 && index < CardList.Count ? CardList[index] : null,
    };

    public CardInfo? GetCard(SpellType type) => CardList.Find(card => card.SpellType == type);

    public int GetCardIndex(CardInfo card) => card == DrawNextCardSpellCard ? DrawNextCardIndex
        : card == RecycleBinCard ? RecycleBinCardIndex : CardList.IndexOf(card);

    public void OnAct(NFloat dT)
    {
        if (nextCardIncrementDuration < NFloat.Zero)
            return;
        nextCardIncrementDuration -= dT;
        if (nextCardIncrementDuration >= NFloat.Zero)
            return;
        NextCardAmount++;
        Wizard.OnNextCardAmountIncreased();
    }

    private void AddCard(SpellDefinition owned)
    {
        if (owned.SpellSettings is not { } settings)
            return;
        var card = settings.CreateCard(Wizard);
        card.GenerateId();
        card.RiggedDraw = owned.RiggedDraw;
        CardList.Add(card);
        if (card.RiggedDraw != 0)
            RigDraw = true;
    }
}
