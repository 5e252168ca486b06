namespace Gloamcraft.Models;

public partial class AccountManager
{
    public static readonly EventType SnManagerInitializationDone = EventManager.CreateEventType("SN Manager initialization done");
    public static readonly EventType LoginToSnDone = EventManager.CreateEventType("Login to SN done");
    public static readonly EventType FriendsLoaded = EventManager.CreateEventType("Friends loaded");
    public static readonly EventType NonPlayingFriendsLoaded = EventManager.CreateEventType("Non Playing friends loaded");
    public static readonly EventType UserInfoLoaded = EventManager.CreateEventType("User info loaded");
    public static readonly EventType InviteSent = EventManager.CreateEventType("Invite sent");
    public static readonly EventType NotificationSent = EventManager.CreateEventType("Notification sent");
    public static readonly EventType PostingFinished = EventManager.CreateEventType("Posting finshed");
    public static readonly EventType UserNameAndPassNeeded = EventManager.CreateEventType("User name and pass needed");

    /// <summary>Identifies a user on one network.</summary>
    public readonly record struct SNData(int SnType, string SnId);

    public class SNProviderEventArgs(int snType, bool success) : EventArgs(AccountManager.Instance, false, true)
    {
        public int SNType { get; } = snType;
        public bool Success { get; } = success;
    }

    public class SNProviderPostEventArgs(int snType, bool success, string error) : SNProviderEventArgs(snType, success)
    {
        public string Error { get; } = error;
    }

    public class SNProviderFriendsFetchedEventArgs(int snType, bool success, List<ISocialNetworkUser>? infos)
        : SNProviderEventArgs(snType, success)
    {
        public List<ISocialNetworkUser>? Infos { get; } = infos;
    }

    public class SNProviderUserInfoFetchedEventArgs(int snType, bool success, ISocialNetworkUser? userInfo, string userId)
        : SNProviderEventArgs(snType, success)
    {
        public ISocialNetworkUser? UserInfo { get; } = userInfo;

        /// <summary>The requested id, or empty for the logged-in user.</summary>
        public string UserId { get; } = userId;
    }

    public class SNProviderMultipleUserInfoFetchedEventArgs(int snType, bool success, List<ISocialNetworkUser>? userInfos)
        : SNProviderEventArgs(snType, success)
    {
        public List<ISocialNetworkUser>? UserInfos { get; } = userInfos;
        public List<SNData>? UserIds { get; init; }
    }

    public class SNInviteEventArgs(int snType, bool success, IReadOnlyCollection<ISocialNetworkUser> friends)
        : SNProviderEventArgs(snType, success)
    {
        public IReadOnlyCollection<ISocialNetworkUser> Friends { get; } = friends;
    }
}
