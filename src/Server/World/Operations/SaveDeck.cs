using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The cards of one of the player's wizards. Cards that the player doesn't own are refused, and the deck stays as it was.</summary>
internal sealed class SaveDeck() : PlayerOperation<SaveDeckRequest, SimpleResponse>(MessageCodeZL.SAVE_DECK)
{
    private const int MostCards = 8;

    protected override SimpleResponse? Answer(SaveDeckRequest request, Player player, GameServer server)
    {
        var state = player.State;
        var cards = request.spells.Select(spell => state.cards.Find(card => card.spellType == spell)).ToList();
        if (state.wizards.Find(wizard => wizard.wizardType == request.wizard) is not { } changed || cards.Contains(null) || cards.Count > MostCards)
            return null;
        changed.cards.Clear();
        changed.cards.AddRange(cards!);
        player.Info.activeWizard = changed;
        server.World.Save(player);
        return Success;
    }
}
