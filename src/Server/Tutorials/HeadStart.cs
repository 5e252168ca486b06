using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>
/// Where the operator wants it, a new player begins behind the tutorials, with the full decks that they lead to.
/// </summary>
internal sealed class HeadStart : Feature
{
    private const int SpareCopies = 3, CardsInFirstDeck = 7;

    /// <summary>Before the tutorials look whether there is anything to teach.</summary>
    public override int Order => -1;

    public override void Welcome(Player player)
    {
        if (!Server.Options.SkipsTutorials && !Server.Options.MakesVeterans)
            return;
        var state = player.State;
        state.tutorialsProgress!.numCompletedBattles = TutorialSettings.FinishedAllBattles;
        // Without a spare copy a card stands in a deck only once, and no deck could be completed.
        player.Grant(state.cards.ConvertAll(card => Rewards.Cards((SpellType)card.spellType, SpareCopies)));
        foreach (var wizard in state.wizards.Append(player.Info.activeWizard!)
            .Where(wizard => wizard.cards.Count == CardsInFirstDeck))
        {
            wizard.cards.AddRange([.. wizard.cards]);
        }
    }
}
