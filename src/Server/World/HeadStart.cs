using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>Stands in for the tutorial battles: a new player begins behind them, with about what they pay.</summary>
[Shell]
internal sealed class HeadStart : Feature
{
    private const int Wins = 6, GoldPerWin = 70, TrophiesPerWin = 5, ItemsOfEachClass = 12, SpareCopies = 3, NewCards = 3;

    public override void Welcome(Player player)
    {
        var state = player.State;
        state.tutorialsProgress!.numCompletedBattles = -1;
        state.victoryChestPoints = Wins;
        player.Info.rating = player.Info.userStats!.highestRating = Wins * TrophiesPerWin;
        player.Grant(Rewards.Gold(Wins * GoldPerWin));
        player.Grant(Rewards.ItemClasses.Select(itemClass => Rewards.Items(itemClass, UpgradeCurrencyTier.Small, ItemsOfEachClass)));
        // Without a spare copy a card stands in a deck only once, and no deck could be completed.
        player.Grant(state.cards.ConvertAll(card => Rewards.Cards((SpellType)card.spellType, SpareCopies)));
        foreach (var wizard in state.wizards.Append(player.Info.activeWizard!))
            wizard.cards.AddRange([.. wizard.cards]);
        var unknown = Cards.Obtainable(player.Transaction.Mechanics, 1).FindAll(card => player.Card((int)card.SpellType) == null);
        player.Grant(unknown.OrderBy(card => card.Rarity).Take(NewCards).Select(card => Rewards.Cards(card.SpellType, 1)));
    }
}
