using System.Linq;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The road of a link: the network's login, the player's profile, the friends, and last our server.</summary>
public sealed partial class SocialNetworkModel
{
    /// <summary>A link or an unlink is under way.</summary>
    private bool linkingStateChanging;

    /// <summary>The player on the network that is being linked.</summary>
    private ISocialNetworkUser? snUserInfo;

    private delegate void Tracker(
        string snType, string? snId, int numberOfFriends, string? firstName, string? lastName, string? gender,
        string? dateOfBirth, string? email);

    /// <param name="linkUser">False only fetches the friends again; that no link comes of it is reported at once.</param>
    public void LinkAndLoginWithSocialNetwork(SocialNetworkType type, bool linkUser)
    {
        var manager = Accounts.GetSocialNetworkManager((int)type);
        if (type == SocialNetworkType.FACEBOOK && manager?.State != AbstractSocialNetworkManager.SocialManagerState.Initialized)
            fetchFriendsAfterInitialization = true;
        else if (manager is GameCenterManager gameCenter)
            gameCenter.LinkingFromGame = true;
        Accounts.LoginToSocialNetwork((int)type);
        if (linkingStateChanging || !linkUser)
            Announce(type, isLink: true, ErrorType.ERROR_DURING_LOGIN_TO_SN);
        else
            linkingStateChanging = true;
    }

    public void UnlinkWithSocialNetwork(SocialNetworkType type)
    {
        if (linkingStateChanging)
        {
            Announce(type, isLink: false, ErrorType.ERROR_SERVER_RETURN_ERROR);
            return;
        }
        linkingStateChanging = true;
        LinkingManager.Unlink(type, OnUnlinkingFinished);
    }

    private static ErrorType ErrorOf(LinkStatus? status) =>
        status == LinkStatus.ACCOUNT_IN_USE ? ErrorType.ERROR_ACCOUNT_IN_USE : ErrorType.ERROR_SERVER_RETURN_ERROR;

    /// <summary>Also hears the logins of the start, which come before the game's own and lead to nothing.</summary>
    private void OnLoginToSnDone(EventArgs args)
    {
        var login = (AccountManager.SNProviderEventArgs)args;
        if (!login.Success || !(linkingStateChanging || IsLoggedIn))
        {
            FailAtNetwork((SocialNetworkType)login.SNType);
            return;
        }
        linkingStateChanging = true;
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

    /// <summary>A link goes on without friends if they could not be fetched.</summary>
    private void OnFriendsLoaded(EventArgs args)
    {
        Accounts.Unsubscribe(AccountManager.FriendsLoaded, OnFriendsLoaded);
        var loaded = (AccountManager.SNProviderFriendsFetchedEventArgs)args;
        var (type, friends) = ((SocialNetworkType)loaded.SNType, loaded.Infos ?? []);
        friends.ForEach(friend => profiles[(type, friend.Id)] = friend);
        List<string> ids = [.. friends.Select(friend => friend.Id).OfType<string>()];
        if (linkingStateChanging && !IsUserLinkedWithSocilaNetworkOnServer(type))
        {
            LinkingManager.Link(type, ids, OnLinkingFinished);
            return;
        }
        var success = linkingStateChanging || loaded.Success;
        if (success)
            Track(AnalyticsZlTracker.TrackSNContact, type);
        Dispatch(OnFetchFriendsDone, new SocialNetworkFriendsEventArgs(type, success, ids));
        if (linkingStateChanging)
            Finish(type, isLink: true);
    }

    private void OnLinkingFinished(LinkSNResponse? response, int handlerCode, SocialNetworkType type)
    {
        if (!linkingStateChanging)
            return;
        if (response?.status != LinkStatus.OK)
        {
            Accounts.Logout((int)type);
            Finish(type, isLink: true, ErrorOf(response?.status));
            return;
        }
        SocialNetworkLoginInfoList.Add(new SocialNetworkLoginInfo
        {
            snType = type,
            snId = snUserInfo?.Id,
            validationData = Encoding.UTF8.GetBytes(snUserInfo?.ValidationData ?? ""),
        });
        Track(AnalyticsZlTracker.TrackSNLinked, type);
        PopulateSNPairs(response.snFriends);
        FriendsModel.Instance.AddUserFriends(response.snFriends.ConvertAll(friend => friend.userId));
        Finish(type, isLink: true);
    }

    private void OnUnlinkingFinished(UnlinkSNResponse? response, int handlerCode, SocialNetworkType type)
    {
        if (!linkingStateChanging)
            return;
        if (response?.status != LinkStatus.OK)
        {
            Finish(type, isLink: false, ErrorOf(response?.status));
            return;
        }
        Accounts.Logout((int)type);
        SocialNetworkLoginInfoList.RemoveAll(identity => identity.snType == type);
        Finish(type, isLink: false);
    }

    private void FailAtNetwork(SocialNetworkType type)
    {
        if (linkingStateChanging)
            Finish(type, isLink: true, ErrorType.ERROR_DURING_LOGIN_TO_SN);
        else
            Dispatch(OnFetchFriendsDone, new SocialNetworkFriendsEventArgs(type, false));
    }

    private void Finish(SocialNetworkType type, bool isLink, ErrorType? error = null)
    {
        (linkingStateChanging, snUserInfo) = (false, null);
        Announce(type, isLink, error);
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
