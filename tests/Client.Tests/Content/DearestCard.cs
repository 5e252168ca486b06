using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client.Tests;

/// <summary>The simplest way to play a battle to its end.</summary>
internal static class DearestCard
{
    /// <summary>The dearest card that can be paid: units before the own castle, the rest in the middle.</summary>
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
