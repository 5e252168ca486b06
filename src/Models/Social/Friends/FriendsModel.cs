using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The player's friends on social networks who also play this game.</summary>
public sealed class FriendsModel : BaseWizardModel<FriendsModel>
{
    /// <summary>Raised when a fetch has ended, whether or not there are new friends.</summary>
    public static readonly EventType FetchedFriends = EventManager.CreateEventType();

    private readonly Dictionary<long, UserInfo> friendsByUserId = [];

    /// <summary>True once the network has returned the list of friends, even if it is empty.</summary>
    public bool AreKnown { get; private set; }

    public IReadOnlyCollection<UserInfo> UserFriends => friendsByUserId.Values;

    public UserInfo? GetFriend(long userId) => friendsByUserId.GetValueOrDefault(userId);

    public bool IsFriend(long userId) => friendsByUserId.ContainsKey(userId);

    public List<UserInfo> GetFriendsByLevel(int level) => [.. UserFriends.Where(friend => friend.Level == level)];

    /// <summary>Replaces the whole list of friends.</summary>
    public void ReplaceUserFriends(List<long> userIds)
    {
        AreKnown = true;
        foreach (var former in friendsByUserId.Keys.Except(userIds).ToList())
            friendsByUserId.Remove(former);
        if (userIds.Count > 0)
            AddUserFriends(userIds);
        else
            Dispatch(FetchedFriends);
    }

    public void AddUserFriends(IEnumerable<long> userIds)
    {
        var request = new GetUserInfoRequest { buildFullInfo = true };
        request.userIds.AddRange(userIds.Where(id => id != UserModel.Instance.UserId));
        Handlers.GetUserInfo.Ask(request, answer =>
        {
            foreach (var user in answer.status == SimpleStatus.Success ? answer.userInfo : [])
                Store(user.ToUserInfo());
            Dispatch(FetchedFriends);
        });
    }

    /// <summary>Stores a profile that was fetched for another purpose, because the friend may have a new name.</summary>
    public void Update(UserInfo profile)
    {
        if (IsFriend(profile.UserId))
            Store(profile);
    }

    public override void Subscribe() =>
        SocialNetworkModel.Instance.Subscribe(SocialNetworkModel.OnFetchFriendsDone, OnFetchingFriendsDone);

    public override void Unsubscribe() =>
        SocialNetworkModel.Instance.Unsubscribe(SocialNetworkModel.OnFetchFriendsDone, OnFetchingFriendsDone);

    public override void Clear()
    {
        base.Clear();
        friendsByUserId.Clear();
        AreKnown = false;
    }

    /// <summary>A profile does not contain the availability, so the known value is kept until it is requested again.</summary>
    private void Store(UserInfo friend)
    {
        if (GetFriend(friend.UserId) is { } known)
            friend.UpdateAvailabilityStatus(known.AvailabilityStatus);
        friendsByUserId[friend.UserId] = friend;
    }

    private void OnFetchingFriendsDone(EventArgs args)
    {
        if (args is not SocialNetworkModel.SocialNetworkFriendsEventArgs { Success: true } fetched)
        {
            Dispatch(FetchedFriends);
            return;
        }
        if (fetched.FriendsIds.Count == 0)
        {
            ReplaceUserFriends([]);
            return;
        }
        var request = new GetUserIdsRequest();
        request.snInfo.AddRange(fetched.FriendsIds.Take(Battle.ClientSettingsProvider.GeneralSettings!.MaxNumberOfFriends)
            .Select(id => new SocialNetworkInfo { snType = fetched.SNType, snId = id }));
        Handlers.GetUserIds.Ask(request, OnUserIdsReceived);
    }

    private void OnUserIdsReceived(GetUserIdsResponse answer)
    {
        // The request named at least one friend, so an empty answer is a refusal.
        if (answer.userIdSnInfo.Count == 0)
        {
            Dispatch(FetchedFriends);
            return;
        }
        SocialNetworkModel.Instance.PopulateSNPairs(answer.userIdSnInfo);
        ReplaceUserFriends(answer.userIdSnInfo.ConvertAll(pair => pair.userId));
    }
}
