using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// The player's position by rating: the global one comes from the server, the one among friends is calculated here.
/// </summary>
public class LeaderboardsModel : BaseWizardModel<LeaderboardsModel>
{
    public static readonly EventType LeaderboardsRefreshed = EventManager.CreateEventType();

    /// <summary>In the order of the server, with the best player first.</summary>
    public List<UserInfo> GlobalPlayerLeaderboards { get; private set; } = [];

    public List<UserInfo> LocalPlayerLeaderboards { get; private set; } = [];

    /// <summary>Counted from 0.</summary>
    public int MyGlobalPosition { get; private set; }

    /// <summary>The position before the server's last response.</summary>
    public int PreviousGlobalPosition { get; private set; }

    /// <summary>Counted from 1, based on the latest list of friends.</summary>
    public int FriendLeaderboardPosition { get; private set; }

    public UserInfo Me => UserModel.Instance.UserInfo;

    private static EventType[] OwnChanges => [UserModel.UpdatedName, UserModel.UpdatedAvatar, UserModel.OnLevelUp];

    /// <summary>Sorts by descending rating, then by descending id.</summary>
    public static int UserInfoRatingComparator(UserInfo a, UserInfo b) => (b.Rating, b.UserId).CompareTo((a.Rating, a.UserId));

    public override void Initialize(WizardLoginResponse response)
    {
        GlobalPlayerLeaderboards = [];
        LocalPlayerLeaderboards = [];
        FriendLeaderboardPosition = 1;
        MyGlobalPosition = PreviousGlobalPosition = response.userInfo!.previousGlobalPosition;
    }

    public override void Subscribe()
    {
        foreach (var change in OwnChanges)
            UserModel.Instance.Subscribe(change, Announce);
    }

    public void RequestLeaderboards() =>
        Handlers.GetPlayerLeaderboards.Ask(new GetPlayerLeaderboardsRequest(), OnPlayerLeaderboardsReceived);

    /// <summary>Returns the player and all friends, with the best first.</summary>
    public List<UserInfo> GetFriendLeaderboardListAndUpdateMyPosition()
    {
        List<UserInfo> friends = [Me, .. FriendsModel.Instance.UserFriends];
        friends.Sort(UserInfoRatingComparator);
        FriendLeaderboardPosition = friends.IndexOf(Me) + 1;
        return friends;
    }

    /// <summary>If the request fails, the previous lists are kept.</summary>
    private void OnPlayerLeaderboardsReceived(GetPlayerLeaderboardsResponse answer)
    {
        if (answer.status == SimpleStatus.Success)
        {
            GlobalPlayerLeaderboards = answer.globalLeaderboard.ToUserInfoList();
            LocalPlayerLeaderboards = answer.localLeaderboard.ToUserInfoList();
            PreviousGlobalPosition = MyGlobalPosition;
            MyGlobalPosition = answer.globalPosition;
        }
        Announce();
    }

    private void Announce() => Dispatch(LeaderboardsRefreshed);
}
