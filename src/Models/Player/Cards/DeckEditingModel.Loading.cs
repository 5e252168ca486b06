using Gloamcraft.Battle;

namespace Gloamcraft.Models;

public partial class DeckEditingModel
{
    /// <summary>If the deck has too few cards, it is filled up. It is saved if that completes it.</summary>
    public void LoadDeck(WizardType wizardType)
    {
        var wizards = WizardModel.Instance;
        var actions = new DeckActions(() => wizards.GetDeck(wizardType), wizards.SaveDeck, SortByMana);
        Initialize(wizardType, actions with { Save = wizards.SaveFilledDeck });
        AddMissingCards();
        deckActions = actions;
    }

    /// <summary>The event's special card comes first and cannot be removed.</summary>
    public void LoadLiveEventDeck()
    {
        var liveEvent = LiveEventModel.Instance;
        bool IsSpecial(SpellDefinition? card) => card?.SpellType == liveEvent.SpecialCard;
        int SpecialFirst(SpellDefinition? a, SpellDefinition? b) =>
            IsSpecial(a) == IsSpecial(b) ? SortByMana(a, b) : IsSpecial(a) ? -1 : 1;
        var actions = new DeckActions(liveEvent.GetDeck, (_, cards, _) => liveEvent.SaveLiveEventDeck(cards), SpecialFirst)
        {
            SaveIncompleteDeck = liveEvent.SaveIncompleteLiveEventDeck,
            CanRemove = card => !IsSpecial(card),
            IsLiveEvent = true,
        };

        // Uses the active wizard, because that is the one who will fight. Another wizard might be locked, and the deck of a
        // locked wizard is not saved.
        Initialize(WizardModel.Instance.ActiveWizardType, actions);
    }

    public void RevertChanges()
    {
        Initialize(ActiveWizard, deckActions!);
        AddMissingCards();
    }

    /// <summary>Shows the deck again as it is stored, after the server has refused a change. Saves nothing.</summary>
    public void DropChanges()
    {
        if (deckActions != null)
            Initialize(ActiveWizard, deckActions);
    }

    public void UndoChanges() => LoadDeck(ActiveWizard);

    /// <summary>The pool may be the deck itself. Cards that are added during the loop are then considered too.</summary>
    public void TryAddCardsToDeck(IReadOnlyList<SpellDefinition?> poolCards)
    {
        for (var i = 0; i < poolCards.Count && spellsList.Count < DeckSlots; i++)
        {
            if (CanAddCard(poolCards[i]))
                spellsList.Add(poolCards[i]);
        }
    }

    /// <summary>Adds more copies of the deck's own cards first, then other cards of the collection.</summary>
    public void AddMissingCards()
    {
        spellsList.RemoveAll(card => card == null);
        if (spellsList.Count >= DeckSlots)
            return;
        TryAddCardsToDeck(spellsList);
        TryAddCardsToDeck(Owned);
        TryAddCardsToDeck(Owned);
        while (spellsList.Count < DeckSlots && CanHaveFullDeck)
            spellsList.Add(null);
        DispatchModelUpdated();
        SaveChanges(false);
    }

    private void Initialize(WizardType wizardType, DeckActions actions)
    {
        ActiveWizard = wizardType;
        deckActions = actions;
        spellsList.Clear();
        spellsList.AddRange(actions.GetDeck() ?? []);
        spellsList.Sort(actions.Sort);
        DispatchModelUpdated();
    }

    /// <summary>The functions that load, save and sort one kind of deck and check its changes.</summary>
    private sealed record DeckActions(
        Func<IEnumerable<SpellDefinition?>?> GetDeck, Action<WizardType, List<SpellDefinition>, bool> Save,
        Comparison<SpellDefinition?> Sort)
    {
        public Action<List<SpellDefinition?>>? SaveIncompleteDeck { get; init; }
        public Predicate<SpellDefinition>? CanRemove { get; init; }
        public bool IsLiveEvent { get; init; }
    }
}
