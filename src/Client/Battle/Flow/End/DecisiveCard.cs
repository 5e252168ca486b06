using System.Globalization;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Finds the card that did the most damage to the enemy wizard. The result screen mentions it, unless the loser surrendered.
/// </summary>
public sealed class DecisiveCard
{
    private readonly Dictionary<(CreepOwner Side, SpellType Card), float> damage = [];

    /// <summary>Counts only damage to wizards and towers.</summary>
    public void AddDamage(BaseBattleObject? source, Creep target, NFloat amount)
    {
        if (!target.IsWizardly || (source as Spell ?? source?.ParentSpell) is not { } spell || spell.Owner == target.Owner)
            return;
        var key = (spell.Owner, spell.SpellType);
        damage[key] = damage.GetValueOrDefault(key) + (float)MathNFloat.Min(amount, target.CurrentHealth);
    }

    /// <summary>Returns null if no card of the winner damaged the other wizard.</summary>
    public static string? Describe(BattleEndArgs end)
    {
        if (end.Simulator is not { HostServices.Events: BattleEventTracker { DecisiveCard: var story } } battle)
            return null;
        var length = TimeSpan.FromMilliseconds(battle.CurrentGameTimeMilliseconds)
            .ToString(@"m\:ss", CultureInfo.InvariantCulture);
        if (end.LoserSurrendered)
        {
            return NLocalization.Get(
                end.UserIsWinner ? "post_battle_popup_story_surrender_won" : "post_battle_popup_story_surrender_lost", [length]);
        }
        var best = default(SpellType);
        var most = 0f;
        foreach (var (key, sum) in story.damage)
        {
            if (key.Side == end.Winner && sum > most)
            {
                best = key.Card;
                most = sum;
            }
        }
        if (most < 1)
            return null;
        return NLocalization.Get(
            end.UserIsWinner ? "post_battle_popup_story_won" : "post_battle_popup_story_lost",
            [length, NLocalization.Get(best.TitleKey()), ((int)most).ToAmountString()]);
    }
}
