namespace Gloamcraft.Client;

// Replacing a quest: the button, the question, and the selection of one of the wobbling cells.
public sealed partial class QuestsTabController
{
    private const float ButtonFade = 0.4f;
    private const string RefreshKey = "quests_refresh_button", CancelKey = "quests_refresh_cancel_button";

    [Authored(Required = true)] private ButtonZl refreshButton;

    private bool isRefreshAllowed;

    /// <summary>True while the player is selecting the quest to replace.</summary>
    private bool questRefreshMode;

    private string ButtonSound => questRefreshMode ? "UI_QUEST_CANCEL_BUTTON" : "UI_QUEST_REFRESH_BUTTON";

    private void SetUpRefreshButton()
    {
        refreshButton.Alpha = 0;
        refreshButton.Enabled = false;
        SafeSubscribe(refreshButton, MouseEvents.OnPress, args =>
            AudioSystem.PostEvent(ButtonSound + (args is PressArgs { IsDown: true } ? "_PRESS" : "_RELEASE")));
        SafeSubscribe(refreshButton, MouseEvents.OnClick, OnRefreshButtonClick);
    }

    private void UpdateRefreshButton()
    {
        isRefreshAllowed = Quests.CanReroll;
        refreshButton.SetBlue(isRefreshAllowed);
        var isWanted = isShown && Quests.RiggingComplete && Quests.ActiveQuests.Count > 0;
        if (isWanted == refreshButton.Enabled)
            return;
        refreshButton.Enabled = isWanted;
        refreshButton.StopAllAnimations(skipCallback: true);
        refreshButton.Fade(refreshButton, refreshButton.Alpha, isWanted ? 1 : 0, ButtonFade);
    }

    private void OnRefreshButtonClick()
    {
        string[] hours = [Game.Settings.QuestSettings!.HoursForQuestReroll.ToStringLookup()];
        if (questRefreshMode)
            StopRefreshMode();
        else if (!isRefreshAllowed)
            Toaster.Toast(NLocalization.Get("quest_refresh_toast_message", hours));
        else
            AskToReroll(NLocalization.Get("quest_refresh_popup_message", hours));
    }

    private void AskToReroll(string message)
    {
        var question = AlertPopupInfo.CancelConfirmPopup with
        {
            Title = NLocalization.Get("quest_refresh_popup_title"),
            Message = message,
            ConfirmButtonString = NLocalization.Get(RefreshKey),
        };
        var alert = AlertPopupUtil.Show(question, answer =>
        {
            if (answer == PopupButtonType.Confirm)
                this.OrNull()?.StartRefreshMode();
        });
        if (alert == null)
            return;
        OnTabHidden();
        // This also handles the case that the alert is closed without an answer.
        MenuScope.Of(alert).OnRelease(() => this.OrNull()?.OnViewChanged());
    }

    private void StartRefreshMode()
    {
        AudioSystem.PostEvent("UI_QUEST_REFRESH_AVAILABLE");
        questRefreshMode = true;
        refreshButton.MainLabelAsLocalizedLabel!.KeyTemplate = CancelKey;
        foreach (var cell in Cells)
            cell.StartRefreshMode();
    }

    private void StopRefreshMode()
    {
        questRefreshMode = false;
        refreshButton.MainLabelAsLocalizedLabel!.KeyTemplate = RefreshKey;
        foreach (var cell in Cells)
            cell.StopRefreshMode();
    }

    private void Reroll(QuestModel.QuestInfo quest)
    {
        AudioSystem.PostEvent("UI_QUEST_REFRESH_RELEASE");
        StopRefreshMode();
        if (!quest.IsCompleted)
            Quests.RerollQuest(quest);
    }
}
