using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Explains once how to change the deck, as soon as it has its full size.</summary>
public sealed class EditDeckFullDeckTutorial : MainMenuTutorial
{
    private const float PauseBeforePopup = 0.5f;

    protected override IEnumerator TutorialFlow()
    {
        yield return new WaitForSeconds(PauseBeforePopup);
        if (DeckEditingModel.Instance is not { DuplicatesAllowed: true, IsLiveEvent: false })
            yield break;
        // The full size can be reached with the first upgrade, so this waits until the animation of the upgrade has ended.
        while (TopPopup is not EditDeckController || TutorialOverlay.ClickBlockerActive)
            yield return null;
        CardRendererSelectable.DeselectAll();
        AlertPopupUtil.Show(AlertPopupInfo.OkPopup with
        {
            Title = NLocalization.Get("edit_deck_full_deck_notification_title"),
            Message = NLocalization.Get("edit_deck_full_deck_notification_descritpion"),
            ConfirmButtonString = NLocalization.Get("edit_deck_full_deck_notification_confirm"),
        });
        EndTutorial();
    }
}
