using System.Linq;

namespace Gloamcraft.Models;

/// <summary>
/// Manages the objects for all external networks, one per type. The rest of the client accesses networks only through this
/// class. Results arrive as events, so subscribe before you call a method.
/// </summary>
public partial class AccountManager : BaseModel<AccountManager>
{
    public const int DefaultUserPictureWidth = 200;
    public const int DefaultUserSquarePictureSize = 200;

    private readonly Dictionary<int, AbstractSocialNetworkManager> managers = [];

    protected AccountManager()
    {
    }

    public void AddSocialNetworkManager(int type, AbstractSocialNetworkManager manager) => managers[type] = manager;

    public AbstractSocialNetworkManager? GetSocialNetworkManager(int type) => managers.GetValueOrDefault(type);

    public int NumberOfManagers() => managers.Count;

    /// <summary>Initialises all managers, including those that are ready already. Each raises one event.</summary>
    public void InitSocialNetworkManager()
    {
        foreach (var (type, manager) in managers.ToArray())
        {
            manager.Init(
                () => Raise(SnManagerInitializationDone, new(type, true)),
                () => Raise(SnManagerInitializationDone, new(type, false)));
        }
    }

    public void LoginToSocialNetwork(int type) => Find(type, LoginToSnDone, new(type, false))
        .Login(() => Raise(LoginToSnDone, new(type, true)), () => Raise(LoginToSnDone, new(type, false)), false);

    public void LoadUserInfo(int type)
    {
        SNProviderUserInfoFetchedEventArgs Result(ISocialNetworkUser? user, bool success) => new(type, success, user, "");
        Find(type, UserInfoLoaded, Result(null, false))
            .LoadUserInfo(user => Raise(UserInfoLoaded, Result(user, true)), () => Raise(UserInfoLoaded, Result(null, false)));
    }

    /// <summary>An unknown user is represented by a placeholder, so this always returns a user.</summary>
    public void GetUser(
        int type, string snId, AbstractSocialNetworkManager.Fields fields = AbstractSocialNetworkManager.Fields.Basic,
        int pictureWidth = DefaultUserPictureWidth, Dictionary<string, object>? parameters = null)
    {
        SNProviderUserInfoFetchedEventArgs Result(ISocialNetworkUser? user, bool success) => new(type, success, user, snId);
        Find(type, UserInfoLoaded, Result(null, false)).GetUser(
            snId, user => Raise(UserInfoLoaded, Result(user, true)),
            () => Raise(UserInfoLoaded, Result(MakeUnavailableUser(snId, pictureWidth), true)), fields, pictureWidth, parameters);
    }

    public void GetPlayingFriends(int type) => Find(type, FriendsLoaded, new SNProviderFriendsFetchedEventArgs(type, false, null))
        .GetPlayingFriendsForUser(
            friends => Raise(FriendsLoaded, new SNProviderFriendsFetchedEventArgs(type, true, friends)),
            () => Raise(FriendsLoaded, new SNProviderFriendsFetchedEventArgs(type, false, null)));

    public void GetNonPlayingFriends(int type)
    {
        SNProviderMultipleUserInfoFetchedEventArgs Result(List<ISocialNetworkUser>? users) => new(type, users != null, users);
        Find(type, NonPlayingFriendsLoaded, Result(null)).GetNonPlayingFriendsForUser(
            friends => Raise(NonPlayingFriendsLoaded, Result(friends)), () => Raise(NonPlayingFriendsLoaded, Result(null)));
    }

    public void SendFriendInvites(
        int type, long loginId, IReadOnlyCollection<ISocialNetworkUser> toFriends, string? message,
        Dictionary<string, string>? customParams)
    {
        string[] ids = [.. toFriends.Select(friend => friend.Id ?? "")];
        Find(type, InviteSent, new SNInviteEventArgs(type, false, toFriends)).SendFriendInvites(
            loginId, ids, message, () => Raise(InviteSent, new SNInviteEventArgs(type, true, toFriends)),
            () => Raise(InviteSent, new SNInviteEventArgs(type, false, toFriends)), customParams);
    }

    public void SendNotification(
        int type, IReadOnlyCollection<ISocialNetworkUser> friends, string? title, string? message, string? objectId)
    {
        var manager = Find(type, NotificationSent, new SNInviteEventArgs(type, false, friends));
        string[] ids = [.. friends.Select(friend => friend.Id).Where(id => !string.IsNullOrEmpty(id))!];
        manager.SendNotification(
            ids, title, message, objectId, () => Raise(NotificationSent, new SNInviteEventArgs(type, true, friends)),
            () => Raise(NotificationSent, new SNInviteEventArgs(type, false, friends)));
    }

    public void PostToWall(
        int type, string? imagePath, string? caption, string? description, string? message, string? utmCampaign,
        string? socialNetworkId, string? fullLink, string[]? tags) =>
        Find(type, PostingFinished, new SNProviderPostEventArgs(type, false, "")).PostToWall(
            imagePath, caption, description, message, () => Raise(PostingFinished, new SNProviderPostEventArgs(type, true, "")),
            error => Raise(PostingFinished, new SNProviderPostEventArgs(type, false, error)),
            utmCampaign, socialNetworkId, fullLink, tags);

    public void PublishOpenGraphAction(
        int type, OpenGraphAction openGraphAction, OpenGraphObject openGraphObject, bool isExplicit,
        Dictionary<string, string>? utmTags) =>
        Find(type, PostingFinished, new SNProviderPostEventArgs(type, false, "")).PublishOpenGraphAction(
            openGraphAction, openGraphObject, isExplicit, utmTags,
            () => Raise(PostingFinished, new SNProviderPostEventArgs(type, true, "")),
            error => Raise(PostingFinished, new SNProviderPostEventArgs(type, false, error)));

    public void Logout(int type) => GetSocialNetworkManager(type)?.Logout();

    public void LogoutFromAllNetworks(IReadOnlyCollection<int>? exceptionList = null)
    {
        var spared = (exceptionList ?? []).Select(GetSocialNetworkManager).ToList();
        foreach (var manager in managers.Values.Except(spared).ToArray())
            manager!.Logout();
    }

    public int MaxNumbersOfInvitesPerRequest(int type) => GetSocialNetworkManager(type)?.MaximumNumberOfInvitesPerRequest ?? 0;

    public List<ISocialNetworkUser> CreateUnavailableUsers(int size, List<SNData> snInfos) =>
        [.. snInfos.Select(info => MakeUnavailableUser(info.SnId, size))];

    public override void Clear()
    {
        base.Clear();
        managers.Clear();
    }

    private static ISocialNetworkUser MakeUnavailableUser(string id, int size) =>
        InjectionMapper.Instantiate<string, int, UnavailableUser>(id, size);

    private AbstractSocialNetworkManager Find(int type, EventType eventType, SNProviderEventArgs failure)
    {
        if (GetSocialNetworkManager(type) is { } manager)
            return manager;
        Raise(eventType, failure);
        throw new InvalidOperationException("Asking for manager that doesn't exists.");
    }

    private void Raise(EventType eventType, SNProviderEventArgs args) => Dispatch(eventType, args);
}
