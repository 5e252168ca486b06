using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Saves the deck for a card event: the player's own cards and one lent copy of the special card.</summary>
internal sealed class SaveEventDeck() : EventOperation<SaveDeckRequest, SimpleResponse>(Handlers.SaveLiveEventDeckHandler)
{
    protected override SimpleResponse? Change(SaveDeckRequest request, Player player, LiveEventState run)
    {
        var spells = request.spells;
        var special = run.settings!.specialCardSpellType;
        var notOwned = spells.FindAll(spell => player.Card(spell) == null);
        if (special != 0)
            notOwned.Remove(special);
        if (!run.isActive || !run.HasSpecialDeck || special != 0 && !spells.Contains(special) || notOwned.Count > 0
            || !SaveDeck.KeepsLimits(player, spells, run.deckSpellTypes))
        {
            return null;
        }

        run.deckSpellTypes.Clear();
        run.deckSpellTypes.AddRange(spells);
        return Success;
    }
}
