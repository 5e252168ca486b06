using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// The player among friends, and who of them is there. It asks for both when it comes into view and now and then: whoever waits
/// here for somebody sees him come. Without a linked network it invites to link one.
/// </summary>
public sealed class FriendLeaderboardsTabController : UITab
{
    private const float AvailabilityInterval = 3, FriendsInterval = 10;

    [Authored(Required = true)] private RankScrollableList rankList;
    [Authored(Required = true)] private NGroup leaderboardGroup, facebookGroup, noFriendsGroup, circleGroup;
    [Authored(Required = true)] private NComponent facebookButton, circleButton;
    [Authored(Required = true)] private NLocalizedLabel invitationLabel, circleWordLabel, noFriendsLabel;
    [Authored(Required = true)] private SpinnerZl spinner;

    private bool isWatching;

    /// <summary>The player has asked for the link here, and so its failure is explained here.</summary>
    private bool isLinking;

    private bool IsWatched => this.Alive() && IsSelected && leaderboardGroup.GlobalVisible;

    private static SocialNetworkModel Networks => SocialNetworkModel.Instance;
    private static ICircle? Circle => Services.SocialNetwork as ICircle;

    public override void Selected()
    {
        base.Selected();
        if (!Networks.IsUserLinkedWithSocilaNetwork(SocialNetworkType.FACEBOOK))
            return;
        if (!leaderboardGroup.Visible)
            Show(null);
        FetchFriends();
    }

    protected override void OnInitialize()
    {
        SafeSubscribe(Networks, SocialNetworkModel.OnLinkingDone, OnLinkingDone);
        SafeSubscribe(FriendsModel.Instance, FriendsModel.FetchedFriends, OnFriendsFetched);
        SafeSubscribe(LeaderboardsModel.Instance, LeaderboardsModel.LeaderboardsRefreshed, rankList.UpdateRenderers);
        this.OnButton(facebookButton, "UI_LEADERBOARDS_FB_CONNECT", Link);
        this.OnButton(circleButton, "UI_LEADERBOARDS_FB_CONNECT", () => CircleMemberPopup.Show(Circle!));
        facebookButton.VisibleEnabledAndIncludeInLayout = Services.SocialNetwork.IsOffered;
        facebookGroup.ForceResize();
        invitationLabel.KeyTemplate = facebookButton.Visible
            ? "leaderboard_facebook_invitation" : "leaderboard_facebook_unavailable";
        if (FriendsModel.Instance.UserFriends.Count > 0)
            ShowLeaderboard();
        else
            Show(facebookGroup);
    }

    /// <summary>A link of what is linked already ends with a fresh list of friends.</summary>
    private static void FetchFriends() => Networks.LinkAndLoginWithSocialNetwork(SocialNetworkType.FACEBOOK, linkUser: true);

    private void Link()
    {
        isLinking = true;
        Show(null);
        FetchFriends();
    }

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
        if (result.Success != result.LinkingChosen)
            ShowWhatIsLinked();
        // An empty list of friends needs no server, and is there before the link is reported.
        else if (result.Success && !leaderboardGroup.Visible)
            Show(null);
        if (isLinking && !result.Success)
            FailedLink.Explain(result.SNType, result.ErrorType);
        isLinking = false;
    }

    /// <summary>The network may only be out of reach for a moment: then the friends stay.</summary>
    private void ShowWhatIsLinked()
    {
        if (Networks.IsUserLinkedWithSocilaNetwork(SocialNetworkType.FACEBOOK))
            ShowLeaderboard();
        else
            Show(facebookGroup);
    }

    private void OnFriendsFetched()
    {
        if (isLinking || FriendsModel.Instance.UserFriends.Count > 0
            || Networks.IsUserLinkedWithSocilaNetwork(SocialNetworkType.FACEBOOK))
        {
            ShowLeaderboard();
        }
        ChallengeFriendModel.Instance.RefreshAvailabeStatusForAll(_ => RefreshAvailability());
    }

    private void ShowLeaderboard()
    {
        var friends = LeaderboardsModel.Instance.GetFriendLeaderboardListAndUpdateMyPosition();
        List<object> rows = [new LeaderboardsController.HeaderData("leaderboard_screen_friend_title"), .. friends];
        if (leaderboardGroup.Visible)
            rankList.DataProvider = rows;
        else
            rankList.ShowFromTop(rows);
        Show(leaderboardGroup);
        noFriendsGroup.Visible = friends.Count < 2;
        noFriendsLabel.KeyTemplate = FriendsModel.Instance.AreKnown ? "leaderboard_no_friends" : "circle_error_Away";
        ShowCircle();
        if (isWatching)
            return;
        isWatching = true;
        Repeat(AvailabilityInterval, RefreshAvailability);
        Repeat(FriendsInterval, () =>
        {
            // Otherwise it would ask for a password again and again, or stand in the way of who is just leaving the circle.
            if (IsWatched && Services.SocialNetwork.IsLoggedIn && PopupManager.Instance.TopPopup == null)
                FetchFriends();
        });
    }

    /// <summary>The word is there to be passed on.</summary>
    private void ShowCircle()
    {
        circleGroup.VisibleAndEnabled = Circle != null && Services.SocialNetwork.IsLoggedIn;
        circleWordLabel.SetLocalizationSettings(
            string.IsNullOrEmpty(Circle?.Word) ? "leaderboard_circle" : "leaderboard_circle_word", Circle?.Word ?? "");
    }

    private void RefreshAvailability()
    {
        if (IsWatched)
            rankList.UpdateRenderers();
    }
}
