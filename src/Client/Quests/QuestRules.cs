/*
 * Validates quest settings and passes what it finds to the report callback. Check goes through the
 * quests, then the odds of the difficulties, then the rigged batches. FaultOf gives only the first
 * fault of a quest, so later ones stay hidden behind it.
 */
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Checks that every quest can be identified, displayed, advanced and rewarded.</summary>
public static class QuestRules
{
    public static void Check(object value, Action<object, string> report)
    {
        // Other types of settings are passed over without a report.
        if (value is not QuestSettings settings)
            return;
        foreach (var quest in settings.AllQuests)
        {
            if (FaultOf(quest, settings) is { } fault)
                report(settings, $"Quest {quest.Id}: {fault}");
        }
        // Odds of 20, 50 and 30 pass, while three times 33 gives 99 and fails. There is one
        // report, however many entries are wrong.
        if (settings.QuestDropProbabilities.Exists(
            odds => odds.EasyProbability + odds.MediumProbability + odds.HardProbability != 100))
        {
            report(settings, "Probabilities must sum to 100!");
        }
        foreach (var id in settings.RiggedQuestBatches.SelectMany(batch => batch.QuestIds)
            .Where(id => settings.FindQuestById(id) == null))
        {
            report(settings, $"A batch names the quest {id}, which there is not.");
        }
    }

    /// <summary>
    /// The lookup must return this very quest; another one means a shared id. Quests with RigReward
    /// need no reward for their difficulty, and a title equal to its key counts as missing text.
    /// </summary>
    private static string? FaultOf(Quest quest, QuestSettings settings) =>
        settings.FindQuestById(quest.Id) != quest ? "Quest Ids must be unique"
        : quest.QuestType == QuestType.Undefined ? "Set Quest Type!"
        : quest.QuestType is QuestType.EarnXGoldFromBattle or QuestType.PlaceXSpawners
            || quest.UnitMask.HasFlag(UnitMask.OnlyCharging)
            ? "nothing that happens can advance it."
        : quest is not RiggedQuest { RigReward: true } && settings.GetRewards(quest.Difficulty) == null
            ? "its difficulty has no reward."
        : !NResources.IsValid(quest.TexturePath) ? $"there is no picture '{quest.TexturePath}'."
        : quest.Title == quest.TitleKey ? $"there is no text '{quest.TitleKey}'."
        : null;
}
