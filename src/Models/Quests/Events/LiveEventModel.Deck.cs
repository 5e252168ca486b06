using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The deck of a card event, which is built around the event's special card.</summary>
public sealed partial class LiveEventModel
{
    public bool HasSpecialDeck => LiveEventUtil.HasSpecialDeck(EventType);
    public SpellType SpecialCard => (SpellType)Settings.specialCardSpellType;
    public bool DeckIsComplete => liveEventState.IsDeckComplete(DeckSlots);

    private static int DeckSlots => DeckEditingModel.Instance.DeckSlots;
    private List<int> Deck => liveEventState.deckSpellTypes;

    /// <summary>
    /// An empty slot is null. The special card is put at the front of the stored deck, which may push out the last card.
    /// </summary>
    public List<SpellDefinition?> GetDeck()
    {
        if (!HasSpecialDeck)
            return [.. WizardModel.Instance.GetActiveDeck() ?? []];

        var special = (int)SpecialCard;
        if (special != 0 && !Deck.Contains(special))
            Deck.Insert(0, special);
        Store(Deck.OrderBy(type => type != special).Take(DeckSlots));
        return [.. Enumerable.Range(0, DeckSlots).Select(slot => slot < Deck.Count ? CardOf((SpellType)Deck[slot]) : null)];
    }

    public void SaveLiveEventDeck(List<SpellDefinition> spells)
    {
        if (!IsActive || !HasSpecialDeck
            || SpecialCard != SpellType.Undefined && !spells.Exists(card => card.SpellType == SpecialCard))
        {
            return;
        }

        int[] former = [.. Deck];
        SaveIncompleteLiveEventDeck([.. spells]);
        var request = new SaveDeckRequest();
        request.spells.AddRange(Deck);
        Handlers.SaveLiveEventDeckHandler.Commit(request, putBack: () =>
        {
            Store(former);
            DispatchModelUpdated();
            DeckEditingModel.Instance.DropChanges();
        });
    }

    /// <summary>Stores the deck only on the client.</summary>
    public void SaveIncompleteLiveEventDeck(List<SpellDefinition?> spells)
    {
        Store(spells.OfType<SpellDefinition>().Select(card => (int)card.SpellType));
        DispatchModelUpdated();
    }

    private SpellDefinition? CardOf(SpellType type) =>
        CardModel.Instance.GetSpellDefintion(type)
        ?? (type == SpecialCard && type != SpellType.Undefined ? SpellDefinition.TemporaryForLiveEvent(type) : null);

    private void Store(IEnumerable<int> types)
    {
        int[] kept = [.. types];
        Deck.Clear();
        Deck.AddRange(kept);
    }
}
