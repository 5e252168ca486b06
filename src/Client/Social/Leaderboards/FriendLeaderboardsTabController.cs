using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The player among friends, and who of them is there. Without a linked network it invites to link one.</summary>
public sealed class FriendLeaderboardsTabController : UITab
{
    private const float AvailabilityInterval = 3;

    [Authored(Required = true)] private RankScrollableList rankList;
    [Authored(Required = true)] private NGroup leaderboardGroup, facebookGroup, noFriendsGroup;
    [Authored(Required = true)] private NComponent facebookButton;
    [Authored(Required = true)] private NLocalizedLabel invitationLabel;
    [Authored(Required = true)] private SpinnerZl spinner;

    private ITimerInfo? timer;

    private static SocialNetworkModel Networks => SocialNetworkModel.Instance;

    protected override void OnInitialize()
    {
        SafeSubscribe(Networks, SocialNetworkModel.OnLinkingDone, OnLinkingDone);
        SafeSubscribe(FriendsModel.Instance, FriendsModel.FetchedFriends, ShowLeaderboard);
        SafeSubscribe(LeaderboardsModel.Instance, LeaderboardsModel.LeaderboardsRefreshed, rankList.UpdateRenderers);
        this.OnButton(facebookButton, "UI_LEADERBOARDS_FB_CONNECT", Link);
        facebookButton.VisibleEnabledAndIncludeInLayout = Services.SocialNetwork.IsOffered;
        facebookGroup.ForceResize();
        invitationLabel.KeyTemplate = facebookButton.Visible
            ? "leaderboard_facebook_invitation" : "leaderboard_facebook_unavailable";
        if (facebookButton.Visible && Networks.IsUserLinkedWithSocilaNetwork(SocialNetworkType.FACEBOOK))
        {
            Show(null);
            Link();
        }
        else if (FriendsModel.Instance.UserFriends.Count > 0)
        {
            ShowLeaderboard();
        }
        else
        {
            Show(facebookGroup);
        }
    }

    /// <summary>It ends with a fresh list of friends.</summary>
    private static void Link() => Networks.LinkAndLoginWithSocialNetwork(SocialNetworkType.FACEBOOK, true);

    /// <summary>One of the two pages; without one the spinner.</summary>
    private void Show(NGroup? page)
    {
        (facebookGroup.VisibleAndEnabled, leaderboardGroup.VisibleAndEnabled) = (page == facebookGroup, page == leaderboardGroup);
        if (page == null)
            spinner.Show();
        else
            spinner.Hide();
    }

    private void OnLinkingDone(EventArgs args)
    {
        if (args is not SocialNetworkModel.SocialNetworkEventArgs { SNType: SocialNetworkType.FACEBOOK } result)
            return;
        if (result is { Success: true, LinkingChosen: false })
            Show(facebookGroup);
        else if (result is { Success: false, LinkingChosen: true })
            ShowLinkingError(result.ErrorType);
        // An empty list of friends needs no server, and is there before the link is reported.
        else if (result.Success && !leaderboardGroup.Visible)
            Show(null);
    }

    /// <summary>The settings explain their own failures.</summary>
    private void ShowLinkingError(SocialNetworkModel.ErrorType error)
    {
        Show(facebookGroup);
        if (!GlobalVisible || PopupManager.Instance.IsAnyPopupOpened)
            return;
        AlertPopupUtil.Show(AlertPopupInfo.OkPopup with
        {
            Title = NLocalization.Get("linking_error_title"),
            Message = NLocalization.Get(error switch
            {
                SocialNetworkModel.ErrorType.ERROR_DURING_LOGIN_TO_SN => "facebook_login_error",
                SocialNetworkModel.ErrorType.ERROR_ACCOUNT_IN_USE => "linking_error_account_in_use",
                _ => "linking_error_server_error",
            }),
        });
    }

    private void ShowLeaderboard()
    {
        var friends = LeaderboardsModel.Instance.GetFriendLeaderboardListAndUpdateMyPosition();
        Show(leaderboardGroup);
        rankList.ShowFromTop(
            (List<object>)[new LeaderboardsController.HeaderData("leaderboard_screen_friend_title"), .. friends]);
        noFriendsGroup.Visible = friends.Count < 2;
        timer ??= Repeat(AvailabilityInterval, RefreshAvailability);
    }

    private void RefreshAvailability()
    {
        if (IsSelected && leaderboardGroup.GlobalVisible)
            rankList.UpdateRenderers();
    }
}
