using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>Stands in for the tutorial battles: a new player begins behind them, with the full decks that they lead to.</summary>
[Shell]
internal sealed class HeadStart : Feature
{
    private const int SpareCopies = 3, CardsInFirstDeck = 7;

    public override void Welcome(Player player)
    {
        var state = player.State;
        state.tutorialsProgress!.numCompletedBattles = -1;
        // Without a spare copy a card stands in a deck only once, and no deck could be completed.
        player.Grant(state.cards.ConvertAll(card => Rewards.Cards((SpellType)card.spellType, SpareCopies)));
        foreach (var wizard in state.wizards.Append(player.Info.activeWizard!)
            .Where(wizard => wizard.cards.Count == CardsInFirstDeck))
            wizard.cards.AddRange([.. wizard.cards]);
    }
}
