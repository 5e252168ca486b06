using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>If the operator wants it, new players start after the tutorials, with the full decks that these would give.</summary>
[StoredAs("HeadStart")]
internal sealed class HeadStart : Feature
{
    private const int SpareCopies = 3, CardsInFirstDeck = 7;

    /// <summary>This has to run before <see cref="Tutorials"/> decides what to teach.</summary>
    public override int Order => -1;

    public override void Initialize(Player player)
    {
        if (!Server.Options.SkipsTutorials && !Server.Options.MakesVeterans)
            return;
        var state = player.State;
        state.tutorialsProgress!.numCompletedBattles = TutorialSettings.FinishedAllBattles;
        // A card can be in a deck twice only if the player has a spare copy. Without spare copies, no deck could be complete.
        player.Grant(state.cards.ConvertAll(card => Rewards.Cards((SpellType)card.spellType, SpareCopies)));
        foreach (var wizard in state.wizards.Append(player.Info.activeWizard!)
            .Where(wizard => wizard.cards.Count == CardsInFirstDeck))
        {
            wizard.cards.AddRange([.. wizard.cards]);
        }
    }
}
