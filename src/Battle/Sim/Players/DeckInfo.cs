namespace Gloamcraft.Battle;

/// <summary>A player's cards in this battle. A card's place in the list names it on the wire.</summary>
public sealed partial class DeckInfo
{
    public const int DrawNextCardIndex = -200;
    public const int RecycleBinCardIndex = -300;

    public readonly WizardPlayer Wizard;

    /// <summary>At least one card has its place in the first pass through the deck.</summary>
    public bool RigDraw;

    public CardInfo? DrawNextCardSpellCard;
    public CardInfo? RecycleBinCard;
    public readonly List<CardInfo> CardList = new();

    /// <summary>How many cards each step of the mana cap draws.</summary>
    public int NextCardAmount;

    /// <summary>Seconds until that grows by one; it grows once in a battle.</summary>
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
