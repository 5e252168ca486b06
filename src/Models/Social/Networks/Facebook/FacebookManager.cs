using System.Linq;

namespace Gloamcraft.Models;

/// <summary>
/// The player's Facebook account: login and permissions. Callbacks are called in a later update, except for users that are
/// already cached.
/// </summary>
public partial class FacebookManager(ISocialNetwork network) : AbstractSocialNetworkManager
{
    public const string PermissionPublicProfile = "public_profile";
    public const string PermissionEmail = "email";
    public const string PermissionUserFriends = "user_friends";
    public const string PermissionPublishActions = "publish_actions";

    private const int DefaultRetryCount = 1;
    private const string LoggedInUserPermissionsQuery = "me/permissions?limit=5000";

    private static readonly NLogger Logger = new(nameof(FacebookManager));

    private readonly HashSet<string> loggedInUserPermissions = [];

    public override SocialManagerState State
    {
        get => state;
        set => state = value;
    }

    public override bool IsLoggedIn => network.IsLoggedIn;
    public override string? AccessToken => network.AccessToken;

    public override void Init(Action? initCallback, Action? onError)
    {
        if (State == SocialManagerState.Initializing)
        {
            Queue(onError);
        }
        else if (State == SocialManagerState.Initialized || network.IsReady)
        {
            Finish();
        }
        else
        {
            State = SocialManagerState.Initializing;
            network.Initialize(Finish);
        }

        void Finish()
        {
            State = SocialManagerState.Initialized;
            Queue(initCallback);
        }
    }

    public override void Login(Action? loginCallback, Action? onError, bool forceLogin) =>
        Login(Permissions.Friends | Permissions.Email, loginCallback, onError, forceLogin);

    public override void Login(int permissions, Action? loginCallback, Action? onError, bool forceLogin) =>
        Login(GetPermissions(permissions), loginCallback, onError, forceLogin);

    public override void Login(List<string>? permissions, Action? loginCallback, Action? onError, bool forceLogin)
    {
        permissions = permissions ?? [];
        WasCancelled = false;
        var toPublish = permissions.Contains(PermissionPublishActions);
        if (toPublish && permissions.Exists(name => name is PermissionEmail or PermissionUserFriends))
        {
            Logger.FatalError("Publish and read permissions cannot be asked for in one login: each has a call of its own.");
            Queue(onError);
        }
        else if (IsLoggedIn && !forceLogin)
        {
            GetLoggedInUserPermissions(loginCallback, onError);
        }
        else
        {
            network.LogIn(permissions, toPublish, answer =>
            {
                WasCancelled = answer.IsCancelled;
                if (!answer.HasFailed && IsLoggedIn)
                    GetLoggedInUserPermissions(loginCallback, onError);
                else
                    Queue(onError);
            });
        }
    }

    public bool IsLoggedInAs(string? id) => IsLoggedIn && network.PlayerId == id;

    public override bool HasFriendsPermission() => loggedInUserPermissions.Contains(PermissionUserFriends);

    public bool HasPublishPermission() => loggedInUserPermissions.Contains(PermissionPublishActions);

    public bool CheckIfAllPermissionsExist(List<string>? permissions) => loggedInUserPermissions.IsSupersetOf(permissions ?? []);

    public override void GetLoggedInUserPermissions(Action? callback, Action? onError) =>
        CallApi(LoggedInUserPermissionsQuery, onError, text =>
        {
            if (GraphAnswers.GrantedPermissions(text) is not { } granted)
            {
                Queue(onError);
                return;
            }
            loggedInUserPermissions.Clear();
            loggedInUserPermissions.UnionWith(granted);
            Queue(callback);
        });

    public override void CheckAndUpdatePermissionsSilent(List<string>? permissions, Action? loginCallback, Action? onError) =>
        GetLoggedInUserPermissions(
            () =>
            {
                if (CheckIfAllPermissionsExist(permissions))
                    loginCallback?.Invoke();
                else
                    Login(permissions, loginCallback, onError, forceLogin: true);
            },
            onError);

    public override void Logout()
    {
        // The state cannot be checked here, because an earlier logout has reset it and it is not initialised again before the
        // next link.
        if (network.IsReady)
            network.LogOut();
        Clear();
    }

    public override void Clear()
    {
        base.Clear();
        State = SocialManagerState.None;
        loggedInUserPermissions.Clear();
        permissionsFetchingStatus = FetchingRequestStatus.NotFetched;
        publishActionQueue.Clear();
    }

    private static List<string> GetPermissions(int flags)
    {
        (int Flags, string Name)[] names =
        [
            (Permissions.Friends, PermissionUserFriends), (Permissions.Publish, PermissionPublishActions),
            (Permissions.Email, PermissionEmail), (Permissions.Friends | Permissions.Email, PermissionPublicProfile),
        ];
        return [.. names.Where(entry => (flags & entry.Flags) != 0).Select(entry => entry.Name)];
    }

    private static void Queue(Action? callback)
    {
        if (callback != null)
            MainThreadInvoker.Invoke(callback);
    }

    private static void Queue<T>(Action<T>? callback, T argument) => Queue(() => callback?.Invoke(argument));

    /// <summary>A request that fails repeatedly does not mean that the player is logged out. The connection may be bad.</summary>
    private void CallApi(string query, Action? onError, Action<string?> callback, int retryCount = DefaultRetryCount) =>
        network.Get(query, answer =>
        {
            if (!answer.HasFailed)
                callback(answer.Text);
            else if (retryCount > 0)
                CallApi(query, onError, callback, retryCount - 1);
            else
                Queue(onError);
        });
}
