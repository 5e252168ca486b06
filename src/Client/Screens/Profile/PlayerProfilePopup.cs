namespace Gloamcraft.Client;

/// <summary>
/// The player's profile with a tab for the inbox. If the debug menu is enabled, this replaces the normal profile.
/// </summary>
public sealed class PlayerProfilePopup : Popup
{
    private const string TemplatePath = "UIPrefabs/PlayerProfile/PlayerProfilePopup";
    private const int InboxTab = 1;

    [Authored(Required = true)] private UITabsController uiTabsController;

    private bool scrollToReplaysOnShow;

    /// <summary>The backdrop hides the menu while the popup covers it.</summary>
    public static PlayerProfilePopup Show(bool scrollToReplays) => new MenuScope()
        .HideHeader()
        .Backdrop(fadesAway: true)
        .Open<PlayerProfilePopup>(TemplatePath, popup => popup.scrollToReplaysOnShow = scrollToReplays);

    public override void DisplayPopup(string? soundName = null)
    {
        base.DisplayPopup(soundName);
        SafeSubscribe(uiTabsController.MyComponent, UITabsController.Initialized, OnInitializedTabs);
        if (UserModel.Instance.UserInfo.IsVip)
            AudioSystem.PostEvent("UI_VIP_PROFILE_SCREEN_IN");
    }

    protected override void OnClosePressed() => AudioUtil.PostBackButtonPressed();

    protected override void OnCloseClicked() => AudioUtil.PostBackButtonReleased();

    protected override void OnClose()
    {
        base.OnClose();
        uiTabsController.OnTabSwitchOut();
        AudioSystem.PostEvent("UI_PROFILE_SCREEN_OUT");
    }

    private void OnInitializedTabs()
    {
        PanelsAdded();
        if (UserMessagesModel.Instance.NumOfUnreadMsgs > 0)
        {
            UserMessagesModel.Instance.MarkAllAsRead(ignoreFresh: true);
            uiTabsController.CurrentTabIndex = InboxTab;
        }

        if (scrollToReplaysOnShow)
            GetComponentInChildren<UserDetailsTab>(true)?.ScrollToReplays();
    }
}
