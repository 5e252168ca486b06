using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// Links the game account to the player's accounts on external networks, and stores the profiles of friends. It has no user
/// interface. Every attempt ends with <see cref="OnLinkingDone"/>.
/// </summary>
public sealed partial class SocialNetworkModel : BaseWizardModel<SocialNetworkModel>
{
    /// <summary>The preference that stores the player's name on the games service.</summary>
    public const string SnName = "SocialNetworkName";

    /// <summary>Its arguments are <see cref="SocialNetworkEventArgs"/>.</summary>
    public static readonly EventType OnLinkingDone = EventManager.CreateEventType("On Linking Done");

    /// <summary>Its arguments are <see cref="SocialNetworkFriendsEventArgs"/>.</summary>
    public static readonly EventType OnFetchFriendsDone = EventManager.CreateEventType("On Fetch Friends Done");

    private readonly Dictionary<(SocialNetworkType Network, string? Id), ISocialNetworkUser> profiles = [];
    private readonly Dictionary<long, SNInfoUserIdPair> snUserInfoByUserId = [];

    /// <summary>Set when a login to Facebook was requested before its manager was initialised.</summary>
    private bool fetchFriendsAfterInitialization;

    public enum ErrorType
    {
        /// <summary>This value is also set when the link succeeded.</summary>
        ERROR_DURING_LOGIN_TO_SN = 0,
        ERROR_ACCOUNT_IN_USE = 1,
        ERROR_SERVER_RETURN_ERROR = 2,

        /// <summary>Cancelled by the player, so no message is needed.</summary>
        CANCELLED = 3,
    }

    /// <summary>The accounts that the server has linked to this player.</summary>
    public List<SocialNetworkLoginInfo> SocialNetworkLoginInfoList { get; } = [];

    private static AccountManager Accounts => AccountManager.Instance;

    /// <summary>Called before each login.</summary>
    public void Initialize()
    {
        Accounts.AddSocialNetworkManager((int)SocialNetworkType.GOOGLE_PLUS, new GoogleManager());
        Accounts.AddSocialNetworkManager((int)SocialNetworkType.FACEBOOK, new FacebookManager(Services.SocialNetwork));
        Accounts.Subscribe(AccountManager.SnManagerInitializationDone, OnSnManagerInitializationDone);
        Accounts.InitSocialNetworkManager();
        Accounts.Subscribe(AccountManager.LoginToSnDone, OnLoginToSnDone);
    }

    public override void Clear()
    {
        base.Clear();
        SocialNetworkLoginInfoList.Clear();
        snUserInfoByUserId.Clear();
        profiles.Clear();
        snUserInfo = null;
        changingNetwork = unwantedNetwork = null;
        loginMayBeStale = false;
        fetchFriendsAfterInitialization = false;
        Accounts.Unsubscribe(AccountManager.UserInfoLoaded, OnUserInfoLoaded);
        Accounts.Unsubscribe(AccountManager.LoginToSnDone, OnLoginToSnDone);
        Accounts.Unsubscribe(AccountManager.FriendsLoaded, OnFriendsLoaded);
        Accounts.Unsubscribe(AccountManager.SnManagerInitializationDone, OnSnManagerInitializationDone);
    }

    public bool IsUserLinkedWithSocilaNetworkOnServer(SocialNetworkType type) =>
        SocialNetworkLoginInfoList.Exists(identity => identity.snType == type);

    /// <summary>For Facebook the player must also be logged in there with the linked account.</summary>
    public bool IsUserLinkedWithSocilaNetwork(SocialNetworkType type) =>
        SocialNetworkLoginInfoList.Exists(identity => identity.snType == type && (type != SocialNetworkType.FACEBOOK
            || (Accounts.GetSocialNetworkManager((int)type) as FacebookManager)?.IsLoggedInAs(identity.snId) == true));

    /// <summary>The friend's name on the network, or empty if it is unknown.</summary>
    public string GetUserName(long userId) => snUserInfoByUserId.GetValueOrDefault(userId)?.sn is { } identity
        ? profiles.GetValueOrDefault((identity.snType, identity.snId))?.Name ?? ""
        : "";

    public void PopulateSNPairs(List<SNInfoUserIdPair> pairs)
    {
        foreach (var pair in pairs)
            snUserInfoByUserId[pair.userId] = pair;
    }

    private void OnSnManagerInitializationDone(EventArgs args)
    {
        Accounts.Unsubscribe(AccountManager.SnManagerInitializationDone, OnSnManagerInitializationDone);
        if (fetchFriendsAfterInitialization
            && args is AccountManager.SNProviderEventArgs { Success: true, SNType: (int)SocialNetworkType.FACEBOOK })
        {
            LinkAndLoginWithSocialNetwork(SocialNetworkType.FACEBOOK, linkUser: false);
        }
    }

    public sealed class SocialNetworkEventArgs(SocialNetworkType type, bool success, bool linkingChosen, ErrorType errorType)
        : EventArgs(Instance, false, true)
    {
        public SocialNetworkType SNType => type;
        public bool Success => success;

        /// <summary>True for a link, false for an unlink.</summary>
        public bool LinkingChosen => linkingChosen;
        public ErrorType ErrorType => errorType;
    }

    public sealed class SocialNetworkFriendsEventArgs(SocialNetworkType type, bool success, IEnumerable<string>? ids = null)
        : EventArgs(Instance, false, true)
    {
        public SocialNetworkType SNType => type;
        public bool Success => success;

        /// <summary>The ids on the network.</summary>
        public List<string> FriendsIds { get; } = [.. ids ?? []];
    }
}
