namespace Gloamcraft.Battle;

/// <summary>A player's cards in this battle. A card's place in the list names it on the wire.</summary>
public sealed partial class DeckInfo
{
    public const int DrawNextCardIndex = -200;
    public const int RecycleBinCardIndex = -300;

    public readonly WizardPlayer Wizard;
    public bool RigDraw;
    public CardInfo? DrawNextCardSpellCard;
    public CardInfo? RecycleBinCard;
    public readonly List<CardInfo> CardList = new();

    /// <summary>How many cards each step of the mana cap draws.</summary>
    public int NextCardAmount;

    [Shell]
    public DeckInfo(WizardPlayer wizard) => Wizard = wizard;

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

    [Shell]
    public void OnAct(NFloat dT)
    {
    }
}
