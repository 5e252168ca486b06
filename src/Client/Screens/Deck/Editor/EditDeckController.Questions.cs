/*
 * Handles the practice button and asks the player for confirmation where a deck would be tested or
 * left unfinished. Both a requested tab change and the practice button check Model.DeckComplete
 * and lead to DeckNotCompletePopup if cards are missing. All questions are built by Ask, which
 * runs the given action only if the player confirms.
 */
namespace Gloamcraft.Client;

// The practice button, and the questions before the player leaves or tests a deck.
public partial class EditDeckController
{
    [Authored(Required = true)] private ButtonZl practiceButton;
    [Authored] private Dimension practiceButtonWidthOnTablet = new(140f);

    private void SetUpQuestions()
    {
        SafeSubscribe(MyComponent, UITabsController.TabChangeRequested, OnTabChangeRequested);
        SafeSubscribe(practiceButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_NAV_BUTTON_PRACTICE_PRESS"));
        practiceButton.SetGray();
        FitScreen(static () => NScreen.IsSmallAspectRatio, () =>
        {
            practiceButton.ExchangeWidth(ref practiceButtonWidthOnTablet);
            practiceButton.Parent!.ForceResize();
        });
    }

    private void OnTabChangeRequested(EventArgs request)
    {
        if (Model.DeckComplete)
            return;
        // Consumes the request only for an incomplete deck; otherwise it passes through untouched.
        request.Consume();
        DeckNotCompletePopup();
    }

    private void OnPracticeButtonClick()
    {
        if (!TutorialsModel.Instance.AreAllTutorialBattlesFinished)
        {
            Toaster.Toast(NLocalization.Get("feature_locked_until_tutorials_finished"));
            return;
        }
        // For a locked wizard the click is ignored without a sound or a message.
        if (!Model.IsWizardUnlocked)
            return;
        AudioSystem.PostEvent("UI_NAV_BUTTON_PRACTICE_RELEASE");
        if (Model.DeckComplete)
            Ask("editdeck_practiceconfirm_", "yes", "no", () => BattleModel.Instance.StartPracticeBattle());
        else
            DeckNotCompletePopup();
    }

    /// <summary>
    /// Confirming calls RevertChanges in both cases. Only the button text differs: "restore" if the
    /// deck was complete when the editor opened, otherwise "fill".
    /// </summary>
    private void DeckNotCompletePopup() =>
        Ask("editdeck_notcomplete_", DeckWasComplete ? "restore" : "fill", "addmore", Model.RevertChanges);

    /// <param name="texts">The common prefix of the localization keys.</param>
    private static void Ask(string texts, string confirm, string cancel, Action onConfirm)
    {
        // A selected card would be drawn in front of the question and would receive its clicks.
        CardRendererSelectable.DeselectAll();
        // The keys are joined from prefix and suffix, for example "editdeck_practiceconfirm_" and
        // "yes" to "editdeck_practiceconfirm_yes". A new suffix therefore needs a text under each
        // prefix that uses it.
        var question = AlertPopupInfo.YesNoPopup with
        {
            Title = NLocalization.Get(texts + "title"),
            Message = NLocalization.Get(texts + "message"),
            ConfirmButtonString = NLocalization.Get(texts + confirm),
            CancelButtonString = NLocalization.Get(texts + cancel),
        };
        AlertPopupUtil.Show(question, answer =>
        {
            if (answer == PopupButtonType.Confirm)
                onConfirm();
        });
    }
}
