using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Where the player stands by rating: in the world as the server says, and among friends.</summary>
public class LeaderboardsModel : BaseWizardModel<LeaderboardsModel>
{
    public static readonly EventType LeaderboardsRefreshed = EventManager.CreateEventType();

    /// <summary>In the server's order, the best first.</summary>
    public List<UserInfo> GlobalPlayerLeaderboards { get; private set; } = [];

    public List<UserInfo> LocalPlayerLeaderboards { get; private set; } = [];

    /// <summary>Counts from 0.</summary>
    public int MyGlobalPosition { get; private set; }

    /// <summary>Before the server's last answer.</summary>
    public int PreviousGlobalPosition { get; private set; }

    /// <summary>Counts from 1, as of the last list of friends.</summary>
    public int FriendLeaderboardPosition { get; private set; }

    public UserInfo Me => UserModel.Instance.UserInfo;

    private static EventType[] OwnChanges => [UserModel.UpdatedName, UserModel.UpdatedAvatar, UserModel.OnLevelUp];

    /// <summary>The higher rating first; of equals the higher id.</summary>
    public static int UserInfoRatingComparator(UserInfo a, UserInfo b) => (b.Rating, b.UserId).CompareTo((a.Rating, a.UserId));

    public override void Initialize(WizardLoginResponse response)
    {
        (GlobalPlayerLeaderboards, LocalPlayerLeaderboards, FriendLeaderboardPosition) = ([], [], 1);
        MyGlobalPosition = PreviousGlobalPosition = response.userInfo!.previousGlobalPosition;
    }

    public override void Subscribe()
    {
        foreach (var change in OwnChanges)
            UserModel.Instance.Subscribe(change, Announce);
    }

    public void RequestLeaderboards() =>
        Handlers.GetPlayerLeaderboards.Ask(new GetPlayerLeaderboardsRequest(), OnPlayerLeaderboardsReceived);

    /// <summary>The player among all friends, the best first.</summary>
    public List<UserInfo> GetFriendLeaderboardListAndUpdateMyPosition()
    {
        List<UserInfo> friends = [Me, .. FriendsModel.Instance.UserFriends];
        friends.Sort(UserInfoRatingComparator);
        FriendLeaderboardPosition = friends.IndexOf(Me) + 1;
        return friends;
    }

    /// <summary>After a refusal the former lists stand.</summary>
    private void OnPlayerLeaderboardsReceived(GetPlayerLeaderboardsResponse answer)
    {
        if (answer.status == SimpleStatus.Success)
        {
            GlobalPlayerLeaderboards = answer.globalLeaderboard.ToUserInfoList();
            LocalPlayerLeaderboards = answer.localLeaderboard.ToUserInfoList();
            (PreviousGlobalPosition, MyGlobalPosition) = (MyGlobalPosition, answer.globalPosition);
        }
        Announce();
    }

    private void Announce() => Dispatch(LeaderboardsRefreshed);
}
