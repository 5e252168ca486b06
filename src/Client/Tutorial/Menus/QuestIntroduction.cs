using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Introduces the player's first quest, unless it has already been seen or completed.</summary>
public sealed class QuestIntroduction : QuestTutorial
{
    protected override IEnumerator TutorialFlow()
    {
        if (ActiveQuests is not [{ IsCompleted: true }, ..])
        {
            while (!Model.IsTutorialFinished(TutorialType.UpgradeCardTutorial))
                yield return null;
            // This also waits during the search for a battle. Otherwise the player would never see the introduction.
            while (!IsInView(QuestButton))
                yield return null;
        }

        // If any quest is completed, the next tutorial leads to it, and would replace this hint before it can be read.
        if (!ActiveQuests.Exists(static quest => quest.IsCompleted) && ActiveQuests is [{ Seen: false } first, ..])
        {
            ShowHint(
                () => NLocalization.Get("quest_tutorial_introduction_hint_description", [first.Settings.Title]),
                HintController.CloseStrategy.AnyClick);
        }

        EndTutorial();
    }
}
