using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Names the player's first quest, unless it has been seen or done already.</summary>
public sealed class QuestIntroduction : QuestTutorial
{
    protected override IEnumerator TutorialFlow()
    {
        if (ActiveQuests is not [{ IsCompleted: true }, ..])
        {
            while (!Model.IsTutorialFinished(TutorialType.UpgradeCardTutorial))
                yield return null;
            // Not during a search either, or the player would never be told.
            while (!IsInView(QuestButton))
                yield return null;
        }

        if (ActiveQuests is [{ Seen: false, IsCompleted: false } first, ..])
        {
            ShowHint(
                () => NLocalization.Get("quest_tutorial_introduction_hint_description", [first.Settings.Title]),
                HintController.CloseStrategy.AnyClick);
        }

        EndTutorial();
    }
}
