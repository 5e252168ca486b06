using System.Linq;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// The steps of linking an account: login to the network, loading the profile and the friends, and finally the request to the
/// game server.
/// </summary>
public sealed partial class SocialNetworkModel
{
    /// <summary>The network for which a link or unlink is in progress.</summary>
    private SocialNetworkType? changingNetwork;

    /// <summary>The network that the player wants to leave, until the server has answered.</summary>
    private SocialNetworkType? unwantedNetwork;

    /// <summary>
    /// True if the client counts the player as logged in when a link starts, although the network may have ended that login.
    /// </summary>
    private bool loginMayBeStale;

    /// <summary>The player's profile on the network that is being linked.</summary>
    private ISocialNetworkUser? snUserInfo;

    private delegate void Tracker(
        string snType, string? snId, int numberOfFriends, string? firstName, string? lastName, string? gender,
        string? dateOfBirth, string? email);

    public bool IsChanging(SocialNetworkType type) => changingNetwork == type;

    /// <param name="linkUser">
    /// If false, only the friends are fetched again. The event then reports immediately that no link was made.
    /// </param>
    public void LinkAndLoginWithSocialNetwork(SocialNetworkType type, bool linkUser)
    {
        // An attempt is already in progress. Its result is reported to all listeners.
        if (IsChanging(type))
            return;
        var manager = Accounts.GetSocialNetworkManager((int)type);
        if (type == SocialNetworkType.FACEBOOK && manager?.State != AbstractSocialNetworkManager.SocialManagerState.Initialized)
            fetchFriendsAfterInitialization = true;
        else if (manager is GameCenterManager gameCenter)
            gameCenter.LinkingFromGame = true;
        loginMayBeStale = linkUser && !IsUserLinkedWithSocilaNetwork(type) && manager is { IsLoggedIn: true };
        Accounts.LoginToSocialNetwork((int)type);
        if (changingNetwork != null || !linkUser)
            Announce(type, isLink: true, ErrorType.ERROR_DURING_LOGIN_TO_SN);
        else
            changingNetwork = type;
    }

    /// <summary>
    /// If another change or the fetching of friends is in progress, the request is sent afterwards. Further calls until the
    /// answer have no effect.
    /// </summary>
    public void UnlinkWithSocialNetwork(SocialNetworkType type)
    {
        unwantedNetwork = type;
        LeaveUnwantedNetwork();
    }

    private static ErrorType ErrorOf(LinkStatus? status) =>
        status == LinkStatus.ACCOUNT_IN_USE ? ErrorType.ERROR_ACCOUNT_IN_USE : ErrorType.ERROR_SERVER_RETURN_ERROR;

    /// <summary>True if the player may log in to the other account to which the identity is already linked.</summary>
    private static bool MayTakeOtherAccount(SocialNetworkType type, LinkStatus status) =>
        type == SocialNetworkType.FACEBOOK && status == LinkStatus.ACCOUNT_IN_USE;

    /// <summary>
    /// This is also called for the automatic logins at startup. These happen before the game login and are ignored.
    /// </summary>
    private void OnLoginToSnDone(EventArgs args)
    {
        var login = (AccountManager.SNProviderEventArgs)args;
        var type = (SocialNetworkType)login.SNType;
        var manager = Accounts.GetSocialNetworkManager(login.SNType);
        if (!login.Success && loginMayBeStale && manager is { IsLoggedIn: false })
        {
            // The network has just rejected the stored login, so the player has to log in again.
            loginMayBeStale = false;
            Accounts.LoginToSocialNetwork(login.SNType);
            return;
        }
        if (!login.Success || !(changingNetwork != null || IsLoggedIn))
        {
            FailAtNetwork(type, manager is { WasCancelled: true } ? ErrorType.CANCELLED : ErrorType.ERROR_DURING_LOGIN_TO_SN);
            return;
        }
        changingNetwork = type;
        Accounts.Subscribe(AccountManager.UserInfoLoaded, OnUserInfoLoaded);
        Accounts.LoadUserInfo(login.SNType);
    }

    private void OnUserInfoLoaded(EventArgs args)
    {
        Accounts.Unsubscribe(AccountManager.UserInfoLoaded, OnUserInfoLoaded);
        var loaded = (AccountManager.SNProviderUserInfoFetchedEventArgs)args;
        var type = (SocialNetworkType)loaded.SNType;
        if (loaded is not { Success: true, UserInfo: { } user })
        {
            FailAtNetwork(type);
            return;
        }
        profiles[(type, user.Id)] = snUserInfo = user;
        Accounts.Subscribe(AccountManager.FriendsLoaded, OnFriendsLoaded);
        Accounts.GetPlayingFriends(loaded.SNType);
    }

    /// <summary>If the friends cannot be fetched, linking continues without them.</summary>
    private void OnFriendsLoaded(EventArgs args)
    {
        Accounts.Unsubscribe(AccountManager.FriendsLoaded, OnFriendsLoaded);
        var loaded = (AccountManager.SNProviderFriendsFetchedEventArgs)args;
        var type = (SocialNetworkType)loaded.SNType;
        var friends = loaded.Infos ?? [];
        friends.ForEach(friend => profiles[(type, friend.Id)] = friend);
        List<string> ids = [.. friends.Select(friend => friend.Id).OfType<string>()];
        if (changingNetwork != null && !IsUserLinkedWithSocilaNetwork(type))
        {
            LinkingManager.Link(type, ids, OnLinkingFinished);
            return;
        }
        if (changingNetwork != null || loaded.Success)
            Track(AnalyticsZlTracker.TrackSNContact, type);
        Dispatch(OnFetchFriendsDone, new SocialNetworkFriendsEventArgs(type, loaded.Success, ids));
        if (changingNetwork != null)
            Finish(type, isLink: true);
    }

    private void OnLinkingFinished(LinkSNResponse? response, int handlerCode, SocialNetworkType type)
    {
        if (!IsChanging(type))
            return;
        if (response?.status != LinkStatus.OK)
        {
            if (response != null && !MayTakeOtherAccount(type, response.status))
                Accounts.Logout((int)type);
            Finish(type, isLink: true, ErrorOf(response?.status));
            return;
        }
        SocialNetworkLoginInfoList.RemoveAll(identity => identity.snType == type);
        SocialNetworkLoginInfoList.Add(new SocialNetworkLoginInfo
        {
            snType = type,
            snId = snUserInfo?.Id,
            validationData = Encoding.UTF8.GetBytes(snUserInfo?.ValidationData ?? ""),
        });
        Track(AnalyticsZlTracker.TrackSNLinked, type);
        PopulateSNPairs(response.snFriends);
        FriendsModel.Instance.ReplaceUserFriends(response.snFriends.ConvertAll(friend => friend.userId));
        Finish(type, isLink: true);
    }

    private void OnUnlinkingFinished(UnlinkSNResponse? response, int handlerCode, SocialNetworkType type)
    {
        if (!IsChanging(type))
            return;
        if (response?.status != LinkStatus.OK)
        {
            Finish(type, isLink: false, ErrorOf(response?.status));
            return;
        }
        Accounts.Logout((int)type);
        SocialNetworkLoginInfoList.RemoveAll(identity => identity.snType == type);
        FriendsModel.Instance.ReplaceUserFriends([]);
        Finish(type, isLink: false);
    }

    private void LeaveUnwantedNetwork()
    {
        if (changingNetwork != null || unwantedNetwork is not { } type)
            return;
        changingNetwork = type;
        LinkingManager.Unlink(type, OnUnlinkingFinished);
    }

    private void FailAtNetwork(SocialNetworkType type, ErrorType error = ErrorType.ERROR_DURING_LOGIN_TO_SN)
    {
        if (changingNetwork != null)
            Finish(type, isLink: true, error);
        else
            Dispatch(OnFetchFriendsDone, new SocialNetworkFriendsEventArgs(type, false));
    }

    private void Finish(SocialNetworkType type, bool isLink, ErrorType? error = null)
    {
        changingNetwork = null;
        snUserInfo = null;
        if (!isLink)
            unwantedNetwork = null;
        Announce(type, isLink, error);
        LeaveUnwantedNetwork();
    }

    private void Announce(SocialNetworkType type, bool isLink, ErrorType? error) =>
        Dispatch(OnLinkingDone, new SocialNetworkEventArgs(type, error == null, isLink, error ?? default));

    private void Track(Tracker track, SocialNetworkType type)
    {
        if (snUserInfo is { } user)
        {
            track($"{type}", user.Id, user.Friends.Count, user.FirstName, user.LastName, $"{user.Gender}",
                $"{user.BirthdayDay}/{user.BirthdayMonth}/{user.BirthdayYear}", user.Email);
        }
    }
}
