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
        int index = state.wizards.FindIndex(wizard => wizard.wizardType == request.wizard);
        var cards = request.spells.Select(spell => state.cards.Find(card => card.spellType == spell)).ToList();
        if (index < 0 || cards.Contains(null) || cards.Count > MostCards)
            return null;
        // A new object: others may just be reading the old one.
        var changed = new UserWizardInfo { wizardType = request.wizard };
        changed.cards.AddRange(cards!);
        state.wizards[index] = player.Info.activeWizard = changed;
        server.World.Save(player);
        return Success;
    }
}
