using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Says once that decks have their full size, and that a card may stand in them more than once.</summary>
public sealed class EditDeckFullDeckTutorial : MainMenuTutorial
{
    private const float PauseBeforePopup = 0.5f;

    protected override IEnumerator TutorialFlow()
    {
        yield return new WaitForSeconds(PauseBeforePopup);
        if (DeckEditingModel.Instance is not { DuplicatesAllowed: true, IsLiveEvent: false })
            yield break;
        // Its turn comes with the first upgrade, whose show it must not cover.
        while (TopPopup is not EditDeckController || TutorialOverlay.ClickBlockerActive)
            yield return null;
        AlertPopupUtil.Show(AlertPopupInfo.OkPopup with
        {
            Title = NLocalization.Get("edit_deck_full_deck_notification_title"),
            Message = NLocalization.Get("edit_deck_full_deck_notification_descritpion"),
            ConfirmButtonString = NLocalization.Get("edit_deck_full_deck_notification_confirm"),
        });
        EndTutorial();
    }
}
