using System.Linq;

namespace Gloamcraft.Models;

/// <summary>
/// The login and profile functions of one social network. The default implementation of an optional function succeeds with an
/// empty result, or uses the users that are already cached.
/// </summary>
public abstract class AbstractSocialNetworkManager
{
    public const int MaximumNumberOfInvites = 50;

    protected readonly Dictionary<string, ISocialNetworkUser> cachedUsers = [];
    protected SocialManagerState state;
    protected ISocialNetworkUser? loggedInUser;

    public enum SocialManagerState
    {
        None = 0,
        Initializing = 1,
        Initialized = 2,
    }

    /// <summary>Which fields of a user profile are requested or loaded.</summary>
    public enum Fields
    {
        Basic = 1,
        Extended = 2,
    }

    public static class Permissions
    {
        public const int Friends = 1;
        public const int Publish = 2;
        public const int Email = 4;
    }

    public int MaximumNumberOfInvitesPerRequest => MaximumNumberOfInvites;

    public virtual bool IsLoggedIn => true;

    /// <summary>True if the last login failed because the player cancelled it.</summary>
    public bool WasCancelled { get; protected set; }

    public virtual void Login(Action? loginCallback, Action? onError, bool forceLogin) =>
        Login((List<string>?)null, loginCallback, onError, false);

    public virtual void Login(List<string>? permissions, Action? loginCallback, Action? onError, bool forceLogin) =>
        InvokeLater(loginCallback);

    public virtual void Login(int permissions, Action? loginCallback, Action? onError, bool forceLogin) =>
        InvokeLater(loginCallback);

    public virtual SocialManagerState State
    {
        get => SocialManagerState.Initialized;
        set { }
    }

    public virtual string? AccessToken => "";

    public virtual ISocialNetworkUser? LoggedInUser => loggedInUser;

    public virtual void Init(Action? initCallback, Action? onError) => InvokeLater(initCallback);

    public virtual bool HasFriendsPermission() => true;

    public virtual void LoadUserInfo(Action<ISocialNetworkUser?>? callback, Action? onError) => callback?.Invoke(LoggedInUser);

    public virtual void Logout() => Clear();

    public virtual void Clear()
    {
        loggedInUser = null;
        cachedUsers.Clear();
    }

    public virtual void GetUser(
        string id, Action<ISocialNetworkUser>? callback, Action? onError, Fields fields, int pictureWidth,
        Dictionary<string, object>? parameters)
    {
        if (cachedUsers.TryGetValue(id, out var user))
            callback?.Invoke(user);
        else
            onError?.Invoke();
    }

    public virtual void GetMultipleUsers(
        string[] ids, Action<List<ISocialNetworkUser>>? callback, Action? onError, Fields fields, int pictureWidth) =>
        callback?.Invoke([.. ids.Where(cachedUsers.ContainsKey).Select(id => cachedUsers[id])]);

    public virtual void GetPlayingFriendsForUser(Action<List<ISocialNetworkUser>>? callback, Action? onError)
    {
        if (LoggedInUser is { } user)
            user.Friends = [];
        InvokeLater(callback, []);
    }

    public virtual void GetNonPlayingFriendsForUser(Action<List<ISocialNetworkUser>>? callback, Action? onError) =>
        InvokeLater(callback, []);

    public virtual void PostToWall(
        string? imagePath, string? caption, string? description, string? message, Action? callback, Action<string>? onError,
        string? utmCampaign, string? socialNetworkId, string? fullLink, string[]? tags) => InvokeLater(callback);

    public virtual void PublishOpenGraphAction(
        OpenGraphAction openGraphAction, OpenGraphObject openGraphObject, bool isExplicit, Dictionary<string, string>? utmTags,
        Action? callback, Action<string>? onError) => callback?.Invoke();

    public virtual void SendFriendInvites(
        long loginId, string[] friendsToSendInvitesTo, string? message, Action? onSuccess, Action? onError,
        Dictionary<string, string>? customParams) => InvokeLater(onSuccess);

    public virtual void CheckAndUpdatePermissionsSilent(List<string>? permissions, Action? loginCallback, Action? onError) =>
        loginCallback?.Invoke();

    public virtual void SendNotification(
        string[] toFriends, string? title, string? message, string? objectId, Action? callback,
        Action? onError) => callback?.Invoke();

    public virtual void GetLoggedInUserPermissions(Action? callback, Action? onError) => callback?.Invoke();

    public virtual void ReportAchievementProgress(bool forceCache, HashSet<string>? achievementIds)
    {
    }

    public virtual void ShowAchievementsUI()
    {
    }

    protected static void InvokeLater(Action? callback)
    {
        if (callback != null)
            MainThreadInvoker.InvokeOnNextUpdate(callback);
    }

    protected static void InvokeLater<T>(Action<T>? callback, T argument)
    {
        if (callback != null)
            MainThreadInvoker.InvokeOnNextUpdate(() => callback(argument));
    }
}
