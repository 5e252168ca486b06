using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// The ranking of the player and friends, including who is online. It requests new data when it is opened and at regular
/// intervals, so that the player sees when a friend comes online. If no network is linked, it offers to link one.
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

    /// <summary>True if the player has started linking a network here. Errors are then explained here.</summary>
    private bool isLinking;

    private bool IsWatched => this.Alive() && IsSelected && leaderboardGroup.GlobalVisible;

    /// <summary>A player can be linked to a network that the server has disabled since then.</summary>
    private static bool IsLinked =>
        Services.SocialNetwork.IsOffered && Networks.IsUserLinkedWithSocilaNetwork(SocialNetworkType.FACEBOOK);

    private static SocialNetworkModel Networks => SocialNetworkModel.Instance;
    private static ICircle? Circle => Services.SocialNetwork as ICircle;

    public override void Selected()
    {
        base.Selected();
        if (!IsLinked)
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
        this.OnButton(facebookButton, "UI_LEADERBOARDS_FB_CONNECT", () => AccountRecovery.OfferOwnPlayer(Link));
        this.OnButton(circleButton, "UI_LEADERBOARDS_FB_CONNECT", () => CircleMemberPopup.Show(Circle!));
        facebookButton.VisibleEnabledAndIncludeInLayout = Services.SocialNetwork.IsOffered;
        facebookGroup.ForceResize();
        invitationLabel.KeyTemplate = !facebookButton.Visible ? "leaderboard_facebook_unavailable"
            : ServerAddresses.IsServerInside ? "leaderboard_facebook_invitation_inside"
            : "leaderboard_facebook_invitation";
        if (FriendsModel.Instance.UserFriends.Count > 0)
            ShowLeaderboard();
        else
            Show(facebookGroup);
    }

    /// <summary>Linking a network that is already linked fetches the current list of friends.</summary>
    private static void FetchFriends() => Networks.LinkAndLoginWithSocialNetwork(SocialNetworkType.FACEBOOK, linkUser: true);

    private void Link()
    {
        isLinking = true;
        Show(null);
        FetchFriends();
    }

    /// <summary>Shows one of the two pages, or the spinner if <paramref name="page"/> is null.</summary>
    private void Show(NGroup? page)
    {
        facebookGroup.VisibleAndEnabled = page == facebookGroup;
        leaderboardGroup.VisibleAndEnabled = page == leaderboardGroup;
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
        // An empty list of friends is complete without the server, so it may already be shown before the link is reported.
        else if (result.Success && !leaderboardGroup.Visible)
            Show(null);
        // By now, the player may be searching for an opponent. The message then appears afterwards. There is none for a cancelled
        // link, and only actions that open a popup can be scheduled.
        if (isLinking && result is { Success: false, ErrorType: not SocialNetworkModel.ErrorType.CANCELLED })
            PopupScheduler.Instance.ScheduleShowing(() => FailedLink.Explain(result.SNType, result.ErrorType));
        isLinking = false;
    }

    /// <summary>The network may only be temporarily unavailable, so the friends stay visible.</summary>
    private void ShowWhatIsLinked()
    {
        if (IsLinked)
            ShowLeaderboard();
        else
            Show(facebookGroup);
    }

    private void OnFriendsFetched()
    {
        if (isLinking || FriendsModel.Instance.UserFriends.Count > 0 || IsLinked)
            ShowLeaderboard();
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
        noFriendsLabel.SetLocalizationSettings(
            !FriendsModel.Instance.AreKnown ? "circle_error_Away"
            : ServerAddresses.IsServerInside ? "leaderboard_no_friends_inside"
            : "leaderboard_no_friends",
            Circle?.ProposedWord ?? "");
        ShowCircle();
        if (isWatching)
            return;
        isWatching = true;
        Repeat(AvailabilityInterval, RefreshAvailability);
        Repeat(FriendsInterval, () =>
        {
            // These conditions avoid repeated questions for a password, and a dialog that opens while the player is leaving the
            // circle.
            if (IsWatched && Services.SocialNetwork.IsLoggedIn && PopupManager.Instance.TopPopup == null)
                FetchFriends();
        });
    }

    /// <summary>Shows the word, so that the player can tell it to friends.</summary>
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
