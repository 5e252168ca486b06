using System.Collections;

namespace Gloamcraft.Client;

/// <summary>
/// Guides the player to the first completed quest. The battle button is blocked until the player has clicked on the quest.
/// </summary>
public sealed class QuestClaimTutorial : QuestTutorial
{
    private const float HighlightMargin = 40;

    /// <summary>The time in seconds until the quests have appeared and shown their progress.</summary>
    private const float SecondsOfArrival = 1.5f;

    private readonly Spotlight spotlight = new(HighlightMargin, TutorialHighlightController.CenterSpriteType.Rectangle);

    private bool isClicked;

    private static LeaderboardsController? QuestScreen =>
        MainMenuController.Instance?.CurrentScreenController as LeaderboardsController;

    private bool IsOver => isClicked || IsTutorialFinished;

    protected override IEnumerator TutorialFlow()
    {
        yield return WaitForAllPopupsClosed();
        if (ActiveQuests.Find(static quest => quest.IsCompleted) is not { } done)
            yield break;
        fightButtonEnabled = false;
        // If the player leaves the screen, the guide starts again.
        while (!IsOver)
            yield return QuestScreen is { } screen ? LeadToQuest(screen, done) : LeadToQuestButton();
        EndTutorial();
    }

    private IEnumerator LeadToQuestButton()
    {
        var hint = ShowHint(
            static () => NLocalization.Get("quest_tutorial_claim_hint_description"), HintController.CloseStrategy.Custom);
        while (QuestScreen == null)
        {
            hint.OrNull()?.Visible = IsInView(QuestButton);
            PointAt(QuestButton);
            yield return null;
        }

        hint.OrNull()?.Close();
        PointAt(null);
    }

    private IEnumerator LeadToQuest(LeaderboardsController screen, QuestModel.QuestInfo quest)
    {
        screen.SetTabDragging(false);
        TutorialOverlay.ShowClickBlocker(showTapToContinue: false);
        yield return new WaitForSeconds(SecondsOfArrival);
        TutorialOverlay.HideClickBlocker();
        screen.NavigateToQuests();
        var cell = screen.QuestsTabController?.GetQuestRenderer(quest);
        if (cell == null)
            isClicked = true;
        else
            SafeSubscribe(cell, MouseEvents.OnClick, () => isClicked = true);
        while (!IsOver && QuestScreen == screen)
        {
            PointAt(screen.QuestsTabController!.IsSelected && !cell!.IsAnimating ? cell : null);
            yield return null;
        }

        PointAt(null);
        screen.SetTabDragging(true);
    }

    private void PointAt(NComponent? target)
    {
        target = IsInView(target) ? target : null;
        spotlight.ShineOn(target);
        ShowHand(target, 0, 0);
    }
}
