/*
 * Collects the texts that players can read about cards, from titles and descriptions to refusals
 * and an opponent's name, and reports those that are empty or still contain a placeholder. Check
 * gathers the faults in a list, so that one run shows them all, and the log must also stay free of
 * errors.
 */
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client.Tests;

/// <summary>What players read about cards: there, and with every place filled.</summary>
public class CardWordsTests
{
    public CardWordsTests() => ClientProgram.RegisterContent();

    [Fact]
    public void Every_card_has_words_that_fit_its_values()
    {
        using var log = new LogCapture();
        var faults = new List<string>();
        foreach (var card in ((IEnumerable<object[]>)EveryCardTests.Cards).Select(row => (SpellType)row[0]))
        {
            var record = SpellTypeUtil.SpellSettings(card)!;
            Check(card + " title", NLocalization.Get(card.TitleKey()));
            Check(card + " description", record.Description);
            // The buff text takes its values from a spell, so one is created just for this. Cards
            // that summon units are left out.
            if (record is not SpawnUnitSpellSettings)
                Check(card + " buff", record.BuffDescription(record.CreateSpell()!));
        }
        foreach (var key in Enum.GetValues<LevelUpDiffKey>().Where(key => key != LevelUpDiffKey.Undefined))
            Check(key.ToString(), NLocalization.Get(key.ToLocalizationKey()));
        // Reflection picks up new messages by itself. Reading with a null target works only for
        // static properties, so an instance property would throw here.
        foreach (var refusal in typeof(FailMessage).GetProperties())
            Check(refusal.Name, (string?)refusal.GetValue(null));
        foreach (var targets in new[] { 1, 2, 41, 82, 0 })
        {
            Check("a card for " + (SettingsTargets)targets,
                SettingsTargetsUtil.GetNoTargetFoundMessage((SettingsTargets)targets));
        }

        Check("opponent", ClientSettingsProvider.PracticeSettings!.BuildOpponentAt(1, 0, 0).userInfo!.name);
        Assert.Empty(faults);
        Assert.Empty(log.Errors);

        void Check(string what, string? text)
        {
            // A remaining brace means that a value was not filled in: \"Deals {0} damage\" is a
            // fault, \"Deals 50 damage\" is not.
            if (string.IsNullOrWhiteSpace(text) || text.Contains('{') || text.Contains("*MISSING*"))
                faults.Add($"{what}: '{text}'");
        }
    }
}
