using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Saves the deck of one of the player's wizards. The wizard may still be locked.
/// </summary>
internal sealed class SaveDeck() : PlayerOperation<SaveDeckRequest, SimpleResponse>(Handlers.SaveDeck)
{
    protected override SimpleResponse? Answer(SaveDeckRequest request, Player player, Transaction transaction)
    {
        var wizard = player.State.wizards.Find(wizard => wizard.wizardType == request.wizard);
        if (wizard == null || request.spells.Exists(spell => player.Card(spell) == null)
            || !IsLargeEnough(player, request.spells.Count, wizard.cards.Count)
            || !KeepsLimits(player, request.spells, wizard.cards.Select(card => card.spellType)))
        {
            return null;
        }
        wizard.cards.Clear();
        wizard.cards.AddRange(request.spells.Select(spell => player.Card(spell)!));
        if (player.Info.activeWizard?.wizardType == request.wizard)
            player.Info.activeWizard = wizard;
        return Success;
    }

    /// <summary>
    /// A deck needs as many cards as a beginner's, because its best card would otherwise return too soon. A smaller one from
    /// before this rule can grow.
    /// </summary>
    private static bool IsLargeEnough(Player player, int cards, int formerCards) =>
        cards >= Math.Min(RulesOf(player).StartDeckSlots, player.State.cards.Count) || cards > formerCards;

    /// <summary>
    /// Checks the number of cards and the copies of each. A card without upgrades or spare copies is allowed only once. If the
    /// deck already contains it more often, because the spare copy has been given away since, it can stay.
    /// </summary>
    public static bool KeepsLimits(Player player, List<int> spells, IEnumerable<int> former)
    {
        var mechanics = player.Transaction.Mechanics;
        var rules = RulesOf(player);
        var mayDouble = rules.AllowsDuplicates(player.State.cards.Count);
        return spells.Count <= rules.FullDeckSlots && spells.CountBy(spell => spell).All(card => card.Value == 1
            || card.Value <= mechanics.SpellProgressSettings?.MaxNumOfDuplicatesInDeck((SpellType)card.Key)
                && (mayDouble && player.Card(card.Key) is { level: > 0 } or { count: > 0 }
                    || card.Value <= former.Count(spell => spell == card.Key)));
    }

    private static GeneralMechanicsSettings RulesOf(Player player) =>
        player.Transaction.Mechanics.GetSettings<GeneralMechanicsSettings>(nameof(GeneralMechanicsSettings)) ?? new();
}
