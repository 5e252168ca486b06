using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The cards of one of the player's wizards. A deck may be short, and its wizard still locked.</summary>
internal sealed class SaveDeck() : PlayerOperation<SaveDeckRequest, SimpleResponse>(Handlers.SaveDeck)
{
    protected override SimpleResponse? Answer(SaveDeckRequest request, Player player, Transaction transaction)
    {
        var wizard = player.State.wizards.Find(wizard => wizard.wizardType == request.wizard);
        if (wizard == null || request.spells.Exists(spell => player.Card(spell) == null)
            || !KeepsLimits(request.spells, transaction.Mechanics))
        {
            return null;
        }
        wizard.cards.Clear();
        wizard.cards.AddRange(request.spells.Select(spell => player.Card(spell)!));
        if (player.Info.activeWizard?.wizardType == request.wizard)
            player.Info.activeWizard = wizard;
        return Success;
    }

    /// <summary>No more cards than a deck has slots, and no more copies of each than its rarity allows.</summary>
    public static bool KeepsLimits(List<int> spells, SettingsProvider mechanics) =>
        spells.Count <= (mechanics.GetSettings<GeneralMechanicsSettings>(nameof(GeneralMechanicsSettings)) ?? new()).FullDeckSlots
        && spells.CountBy(spell => (SpellType)spell)
            .All(card => card.Value == 1 || card.Value <= mechanics.SpellProgressSettings?.MaxNumOfDuplicatesInDeck(card.Key));
}
