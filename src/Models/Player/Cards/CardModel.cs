using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The player's collection: one card of each type, with its level and its spare copies.</summary>
public class CardModel : BaseWizardModel<CardModel>
{
    /// <summary>Copies came or went; the <see cref="CardEvent"/> says whether the card is a new one.</summary>
    public static readonly EventType CardUnlocked = EventManager.CreateEventType();

    /// <summary>With a <see cref="CardEvent"/>, as soon as the request has left.</summary>
    public static readonly EventType CardUpgraded = EventManager.CreateEventType();
    public static readonly EventType CardMarkedAsViewed = EventManager.CreateEventType();

    private readonly List<SpellDefinition> cards = [];
    private readonly Dictionary<SpellType, SpellDefinition> cardsByType = [];

    /// <summary>In the order of their arrival.</summary>
    public IReadOnlyList<SpellDefinition> UnlockedCards => cards;
    public int NumberOfUnseenCardTotal => cards.Count(card => card.IsNew);
    public int NumberOfUpgradableCardsTotal => cards.Count(card => card.IsReadyToUpgrade);

    /// <summary>Leaves the response as it is: newer records may know the cards that these drop.</summary>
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

    /// <summary>Null for a card that the player does not own.</summary>
    public SpellDefinition? GetSpellDefintion(SpellType type) => cardsByType.GetValueOrDefault(type);

    public bool IsCardAlreadyFound(SpellType type) => cardsByType.ContainsKey(type);

    public bool IsCardReadyToBeFound(SpellType type) =>
        UserModel.Instance.Level >= SpellTypeUtil.SpellSettings(type)!.AvailableFromLevel;

    /// <summary>How many deck slots the collection could fill.</summary>
    public int NumberOfAvailableCards(bool duplicatesAllowed) => duplicatesAllowed
        ? cards.Sum(card => Game.Settings.SpellProgressSettings!.MaxNumOfDuplicatesInDeck(card.SpellType))
        : cards.Count;

    /// <summary>The cards that are found from this level on, owned or not, the commonest first.</summary>
    public List<SpellDefinition> NewCardsForRank(int level) =>
    [
        .. CardData.Instance.AllSpells
            .Where(type => SpellTypeUtil.SpellSettings(type)!.AvailableFromLevel == level)
            .Select(type => GetSpellDefintion(type) ?? SpellTypeUtil.GetBaseSpellDefinition(type))
            .OrderBy(card => card.Rarity),
    ];

    public List<SpellDefinition> NewCardsForRank(int level, CardRarity rarity) =>
        NewCardsForRank(level).FindAll(card => card.Rarity == rarity);

    /// <summary>Only a card that the player did not own can be marked as new.</summary>
    public void AddCardOnClient(SpellType type, int count, bool isNew)
    {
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

    /// <returns>The experience gained; 0 when copies are missing.</returns>
    public int UpgradeCardOnClient(SpellType type) =>
        GetSpellDefintion(type) is { HaveEnoughCards: true } card ? card.LevelUp() : 0;

    /// <summary>The card rises at once, and keeps its level until the next login even if the server refuses.</summary>
    public void UpgradeCard(SpellType type, Price price)
    {
        var card = Owned(type);
        RequireMeans(card, price);
        var request = new UpgradeCardRequest { spell = (int)type, currency = price.Type, expectedPrice = price.Amount };
        request.expectedUpgradeCurrencies.AddRange(card.UpgradeCurrencyCost);
        price.Reserve();
        WalletModel.Instance.Reserve(card.UpgradeItems);
        var experience = UpgradeCardOnClient(type);
        Handlers.UpgradeCard.Ask(request, answer =>
        {
            price.RemoveFromReservation();
            WalletModel.Instance.RemoveFromReservation(request.expectedUpgradeCurrencies);
            if (answer.status != SimpleStatus.Success)
                EngineLog.Error("Card not upgraded!");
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
