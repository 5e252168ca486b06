using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Models;

/// <summary>The deck that is being edited, either a wizard's or that of a live event. An empty slot is null.</summary>
public partial class DeckEditingModel : BaseWizardModel<DeckEditingModel>
{
    private readonly List<SpellDefinition?> spellsList = [];
    private DeckActions? deckActions;

    public WizardType ActiveWizard { get; private set; }
    public bool IsLiveEvent => deckActions is { IsLiveEvent: true };
    public bool IsWizardUnlocked => WizardModel.Instance.IsWizardUnlocked(ActiveWizard);

    /// <summary>Returns a copy of the list.</summary>
    public List<SpellDefinition?> CurrentSpellList => [.. spellsList];
    public bool DeckComplete => !spellsList.Contains(null);
    public int CardsInDeckCount => spellsList.Count(card => card != null);
    public bool DuplicatesAllowed => Game.GeneralSettings!.AllowsDuplicates(Owned.Count);
    public int DeckSlots => Game.GeneralSettings!.DeckSlots(Owned.Count);

    /// <summary>True if the player has more cards than the deck has slots.</summary>
    public bool CanHaveFullDeck => DeckSlots < CardModel.Instance.NumberOfAvailableCards(DuplicatesAllowed);

    /// <summary>
    /// The cards that the editing screen offers: available ones sorted by mana cost, then those that the player has not found
    /// yet.
    /// </summary>
    public List<SpellDefinition> DeckSpellPool
    {
        get
        {
            if (!TutorialsModel.Instance.AreAllTutorialBattlesFinished)
                return [.. Owned];
            var cards = CardData.Instance.AllSpells.Where(type => ActiveWizard.CanUseSpell(type)).Select(OfferedCard)
                .ToLookup(card => card is not ImmutableSpellDefinition);
            return
            [
                .. cards[true].Order(Comparer<SpellDefinition>.Create(SortByMana)),
                .. cards[false].OrderBy(card => card.SpellSettings!.AvailableFromLevel),
            ];
        }
    }

    private static IReadOnlyList<SpellDefinition> Owned => CardModel.Instance.UnlockedCards;

    /// <summary>Sorts by ascending mana cost, with empty slots last.</summary>
    public static int SortByMana(SpellDefinition? a, SpellDefinition? b)
    {
        if (a == null || b == null)
            return (a == null).CompareTo(b == null);
        var first = a.SpellSettings!;
        var second = b.SpellSettings!;
        return (first.ManaCost, first.AvailableFromLevel, a.SpellType).CompareTo(
            (second.ManaCost, second.AvailableFromLevel, b.SpellType));
    }

    public static int FindNumOfDuplicates(IEnumerable<SpellDefinition?> cards, SpellDefinition? card) =>
        card == null ? 0 : cards.Count(other => other?.SpellType == card.SpellType);

    public override void Clear()
    {
        base.Clear();
        spellsList.Clear();
        deckActions = null;
        ActiveWizard = default;
    }

    /// <summary>Returns -1 for a card that is not in the deck.</summary>
    public int GetIndexInDeck(SpellType spellType) => spellsList.FindIndex(card => card?.SpellType == spellType);

    public bool AlreadyInDeck(SpellType spellType) => GetIndexInDeck(spellType) >= 0;

    public bool CanAddCard(SpellDefinition? candidate) =>
        candidate != null && !IsNumberOfDuplicatesReched(candidate) && ActiveWizard.CanUseSpell(candidate);

    public bool IsNumberOfDuplicatesReched(SpellDefinition candidate) => IsNumberOfDuplicatesReched(spellsList, candidate);

    /// <summary>Returns false for a card that has never been upgraded and has no spare copies.</summary>
    public bool AllowsDuplicatesOf(SpellDefinition card) => DuplicatesAllowed && card is not { Level: 0, Count: 0 };

    public bool IsNumberOfDuplicatesReched(IEnumerable<SpellDefinition?> cards, SpellDefinition candidate)
    {
        var copies = FindNumOfDuplicates(cards, candidate);
        return copies > 0 && (!AllowsDuplicatesOf(candidate)
            || copies >= Game.Settings.SpellProgressSettings!.MaxNumOfDuplicatesInDeck(candidate.SpellType));
    }

    public bool CanRemove(SpellDefinition? card) => card == null || deckActions?.CanRemove?.Invoke(card) != false;

    /// <summary>Replaces the card in the slot and saves the deck.</summary>
    public bool AddCard(SpellDefinition? newCard, int newIndex)
    {
        if (!CanAddCard(newCard) || newIndex < 0 || newIndex >= spellsList.Count || !CanRemove(spellsList[newIndex]))
            return false;
        spellsList[newIndex] = newCard;
        SaveChanges(false);
        DispatchModelUpdated();
        AnalyticsZlTracker.CardInDeckSwapped(newCard!);
        return true;
    }

    /// <summary>Empties the first slot with this card. Does not save the deck.</summary>
    public void RemoveCard(SpellDefinition? card)
    {
        if (!CanRemove(card))
            return;
        if (spellsList.IndexOf(card) is >= 0 and var index)
            spellsList[index] = null;
        DispatchModelUpdated();
    }

    /// <summary>A wizard's deck is not saved while it has an empty slot.</summary>
    public void SaveChanges(bool setActiveDeck)
    {
        if (!DeckComplete)
            deckActions?.SaveIncompleteDeck?.Invoke(CurrentSpellList);
        else if (IsWizardUnlocked)
            CameraEventManager.SendInBackground(SaveCompleteDeck);
        else
            EngineLog.Error("Tried to save deck for locked wizard " + ActiveWizard);

        void SaveCompleteDeck() => deckActions?.Save(ActiveWizard, [.. spellsList.OfType<SpellDefinition>()], setActiveDeck);
    }

    private SpellDefinition OfferedCard(SpellType type) =>
        CardModel.Instance.GetSpellDefintion(type)
        ?? (spellsList.Exists(card => card is { IsTemporaryForLiveEvent: true } && card.SpellType == type)
            ? SpellDefinition.TemporaryForLiveEvent(type)
            : SpellTypeUtil.GetBaseSpellDefinition(type));
}
