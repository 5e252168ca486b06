using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The player's collection, with one entry per card type that holds its level and spare copies.</summary>
public class CardModel : BaseWizardModel<CardModel>
{
    /// <summary>
    /// Raised when copies have been added or removed. The <see cref="CardEvent"/> contains whether the card is new.
    /// </summary>
    public static readonly EventType CardUnlocked = EventManager.CreateEventType();

    /// <summary>
    /// Raised with a <see cref="CardEvent"/> as soon as the request has been sent, and again if the upgrade is undone.
    /// </summary>
    public static readonly EventType CardUpgraded = EventManager.CreateEventType();
    public static readonly EventType CardMarkedAsViewed = EventManager.CreateEventType();

    private readonly List<SpellDefinition> cards = [];
    private readonly Dictionary<SpellType, SpellDefinition> cardsByType = [];

    /// <summary>In the order in which the player received them.</summary>
    public IReadOnlyList<SpellDefinition> UnlockedCards => cards;
    public int NumberOfUnseenCardTotal => cards.Count(card => card.IsNew);
    public int NumberOfUpgradableCardsTotal => cards.Count(card => card.IsReadyToUpgrade);

    /// <summary>
    /// Ignores cards that the current records do not know. The response itself is not modified, because newer records may
    /// know them.
    /// </summary>
    public override void Initialize(WizardLoginResponse response)
    {
        Forget();
        CardData.Instance.ReadRecords();
        foreach (var card in response.cards.Select(card => card.ToSpellDefinition()).Where(IsKnown))
        {
            if (IsCardAlreadyFound(card.SpellType))
                EngineLog.Error($"The server lists {card.SpellType} twice.");
            else
                Add(card);
        }
    }

    public override void Clear()
    {
        base.Clear();
        Forget();
    }

    /// <summary>Null if the player does not own the card.</summary>
    public SpellDefinition? GetSpellDefintion(SpellType type) => cardsByType.GetValueOrDefault(type);

    public bool IsCardAlreadyFound(SpellType type) => cardsByType.ContainsKey(type);

    public bool IsCardReadyToBeFound(SpellType type) =>
        UserModel.Instance.Level >= SpellTypeUtil.SpellSettings(type)!.AvailableFromLevel;

    /// <summary>The number of deck slots that the collection could fill.</summary>
    public int NumberOfAvailableCards(bool duplicatesAllowed) => duplicatesAllowed
        ? cards.Sum(card => Game.Settings.SpellProgressSettings!.MaxNumOfDuplicatesInDeck(card.SpellType))
        : cards.Count;

    /// <summary>The cards that can be found from this level on, whether owned or not. Common cards come first.</summary>
    public List<SpellDefinition> NewCardsForRank(int level) =>
    [
        .. CardData.Instance.AllSpells
            .Where(type => SpellTypeUtil.SpellSettings(type)!.AvailableFromLevel == level)
            .Select(type => GetSpellDefintion(type) ?? SpellTypeUtil.GetBaseSpellDefinition(type))
            .OrderBy(card => card.Rarity),
    ];

    public List<SpellDefinition> NewCardsForRank(int level, CardRarity rarity) =>
        NewCardsForRank(level).FindAll(card => card.Rarity == rarity);

    /// <summary>A card is marked as new only if the player did not own it before.</summary>
    public void AddCardOnClient(SpellType type, int count, bool isNew)
    {
        // Only newer games have this card.
        if (SpellTypeUtil.SpellSettings(type) == null)
            return;
        var owned = GetSpellDefintion(type);
        owned?.AddCard(count);
        var card = owned ?? Add(new SpellDefinition(type, 0, 0, count, isNew));
        Dispatch(CardUnlocked, new CardEvent(this, card, 0, unlocked: owned == null));
    }

    public void RemoveCardOnClient(SpellType type, int count)
    {
        var card = Owned(type);
        card.RemoveCard(count);
        Dispatch(CardUnlocked, new CardEvent(this, card, 0, false));
    }

    /// <returns>The experience gained, or 0 if there are not enough copies.</returns>
    public int UpgradeCardOnClient(SpellType type) =>
        GetSpellDefintion(type) is { HaveEnoughCards: true } card ? card.LevelUp() : 0;

    /// <summary>The card is upgraded immediately. If the server refuses, it gets its former level again.</summary>
    /// <param name="onSaved">Called with the experience gained when the server has agreed. It must add the experience.</param>
    public void UpgradeCard(SpellType type, Price price, Action<int>? onSaved = null)
    {
        var card = Owned(type);
        RequireMeans(card, price);
        var request = new UpgradeCardRequest { spell = (int)type, currency = price.Type, expectedPrice = price.Amount };
        request.expectedUpgradeCurrencies.AddRange(card.UpgradeCurrencyCost);
        price.Reserve();
        WalletModel.Instance.Reserve(card.UpgradeItems);
        var experience = UpgradeCardOnClient(type);
        Handlers.UpgradeCard.Commit(request, putBack: () =>
        {
            card.UndoLevelUp();
            Dispatch(CardUpgraded, new CardEvent(this, card, 0, false));
        }, answer =>
        {
            price.RemoveFromReservation();
            WalletModel.Instance.RemoveFromReservation(request.expectedUpgradeCurrencies);
            ChangeExtensions.ReportFailure(answer);
            if (answer.IsSuccess())
                onSaved?.Invoke(experience);
        });
        TutorialsModel.Instance.MarkTutorialFinished(TutorialType.UpgradeCardTutorial, true);
        Dispatch(CardUpgraded, new CardEvent(this, card, experience, false));
    }

    public void MarkCardAsViewed(SpellType type)
    {
        if (GetSpellDefintion(type) is not { IsNew: true } card)
            return;
        card.MarkAsViewed();
        Handlers.CardSeen.Tell(new CardSeenRequest { spell = (int)type });
        Dispatch(CardMarkedAsViewed);
    }

    private static bool IsKnown(SpellDefinition card) =>
        CardData.Instance.AllSpells.Contains(card.SpellType) && card.MyUpgradeTable.IsValidLevel(card.Level, card.SubLevel);

    private static void RequireMeans(SpellDefinition card, Price price)
    {
        if (card.IsMaxedOut)
            throw new ArgumentOutOfRangeException("type");
        if (!card.HaveEnoughCards)
            throw new InvalidOperationException("Not enough cards to level up.");
        if (!price.CanAfford())
            throw new InvalidOperationException("Not enough currency for upgrade");
        if (!card.HaveEnoughUpgradeItems)
            throw new InvalidOperationException("Not enough upgrade items for upgrade");
    }

    private SpellDefinition Owned(SpellType type) => GetSpellDefintion(type) ?? throw new ArgumentNullException(nameof(type));

    private SpellDefinition Add(SpellDefinition card)
    {
        cards.Add(card);
        return cardsByType[card.SpellType] = card;
    }

    private void Forget()
    {
        cards.Clear();
        cardsByType.Clear();
    }
}
