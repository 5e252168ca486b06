using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

public partial class WizardModel
{
    private static readonly NLogger Logger = new(nameof(WizardModel));

    private readonly HashSet<WizardType> wizardDeckEnsured = [];

    /// <summary>Returns the wizard's own list and not a copy. Null if there is no such wizard.</summary>
    public List<SpellDefinition>? GetDeck(WizardType type) => GetWizard(type)?.CardsReadonly;

    public List<SpellDefinition>? GetActiveDeck() => GetDeck(ActiveWizardType);

    public bool CanAddCardToDeck(WizardType wizardType, SpellType spellType)
    {
        var deck = GetDeck(wizardType)!;
        var editor = DeckEditingModel.Instance;
        return deck.Count < editor.DeckSlots
            && (editor.DuplicatesAllowed || !deck.Exists(card => card.SpellType == spellType))
            && wizardType.CanUseSpell(spellType);
    }

    /// <summary>Takes effect immediately. If the server refuses, the former deck returns.</summary>
    public void SaveDeck(WizardType wizardType, IReadOnlyList<SpellDefinition> cards, bool makeActive) =>
        SaveDeck(wizardType, cards, makeActive, onAnswer: null);

    /// <summary>
    /// Saves a deck that the game has filled up by itself. The player is not told about a refusal, because there is nothing that
    /// he could try again.
    /// </summary>
    public void SaveFilledDeck(WizardType wizardType, IReadOnlyList<SpellDefinition> cards, bool makeActive) =>
        SaveDeck(wizardType, cards, makeActive, static _ => { });

    private void SaveDeck(
        WizardType wizardType, IReadOnlyList<SpellDefinition> cards, bool makeActive, Action<SimpleResponse>? onAnswer)
    {
        var wizard = GetWizard(wizardType) ?? throw new ArgumentException("Wizard not unlocked!", nameof(wizardType));
        if (cards.Count > DeckEditingModel.Instance.DeckSlots)
            throw new ArgumentException("Tried to save deck with much bigger size!");
        var request = new SaveDeckRequest { wizard = wizardType };
        request.spells.AddRange(cards.Select(card => (int)card.SpellType));
        List<SpellDefinition> former = [.. wizard.CardsReadonly];
        wizard.AddAllSpells(cards.Select(OwnedCard).OfType<SpellDefinition>());
        // This must come first, because activating the wizard may complete this deck and save it again.
        Handlers.SaveDeck.Commit(request, putBack: () =>
        {
            wizard.AddAllSpells(former);
            DispatchModelUpdated();
            DeckEditingModel.Instance.DropChanges();
        }, onAnswer);
        if (makeActive)
            Activate(wizardType);
        DispatchModelUpdated();
    }

    private static SpellDefinition? OwnedCard(SpellDefinition card)
    {
        var owned = CardModel.Instance.GetSpellDefintion(card.SpellType);
        if (owned == null)
            Logger.FatalError($"User does not own {card.SpellType} card!");
        return owned;
    }

    /// <summary>Once per login, fills a deck that has too few cards with owned cards.</summary>
    private void EnsureDeck(WizardType type)
    {
        var deck = GetDeck(type)!;
        var owned = CardModel.Instance.UnlockedCards;
        var slots = DeckEditingModel.Instance.DeckSlots;
        if (!wizardDeckEnsured.Add(type) || deck.Count >= Math.Min(owned.Count, slots))
            return;
        var missing = owned.Where(card => !deck.Contains(card) && type.CanUseSpell(card));
        SaveFilledDeck(type, [.. deck.Concat(missing).Take(slots)], true);
    }

    private void OfferCardToDecks(EventArgs args)
    {
        var card = ((CardEvent)args).SpellDefinition;
        // This uses a separate editor, because the player may be editing a deck in the shared one.
        var editor = new DeckEditingModel();
        foreach (var wizard in wizards)
        {
            if (wizard.IsUnlocked)
                editor.LoadDeck(wizard.WizardType);
            var deck = wizard.CardsReadonly;
            if (CanAddCardToDeck(wizard.WizardType, card.SpellType) && !editor.IsNumberOfDuplicatesReched(deck, card))
                SaveFilledDeck(wizard.WizardType, [.. deck, card], false);
        }
    }
}
