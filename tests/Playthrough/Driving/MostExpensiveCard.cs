using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Playthrough;

/// <summary>A simple strategy that plays a battle to its end.</summary>
internal static class MostExpensiveCard
{
    /// <summary>
    /// Casts the most expensive affordable card: units in front of the player's castle, and other cards in the middle.
    /// </summary>
    public static void Cast(BattleSimulator battle, WizardPlayer player, int lane)
    {
        using var current = CurrentBattle.Enter(battle);
        var card = player.CardsInHand.Cards
            .Where(card => !card.AlreadyScheduled && card.DisplayedManaCost <= player.DisplayedMana)
            .OrderByDescending(card => card.DisplayedManaCost).FirstOrDefault();
        if (card == null)
            return;
        var side = player.Owner == CreepOwner.LeftPlayer ? -1 : 1;
        var x = card.Settings is SpawnUnitSpellSettings ? side * 4 : 0;
        player.ScheduleSpellCasting(card, new NVector2(x, battle.Controller.AllLanes[lane]));
    }
}
