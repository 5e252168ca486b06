using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

public partial class UserModel
{
    private const int ShortHistory = 3;
    private const int HistoryPage = 10;

    /// <summary>The delay before the history is requested, so that the server has time to record the battle.</summary>
    private const int FramesBeforeNewHistory = 120;

    /// <summary>Sorted with the latest first.</summary>
    public List<BattleHistoryInfo> BattleHistory { get; private set; } = [];
    public bool HasMoreBattlesHistory { get; private set; }

    /// <summary>Leading and trailing spaces are removed, as on the server.</summary>
    public void UpdateUserName(string name, Action<ChangeUsernameResponse.Status>? callback) =>
        Handlers.ChangeUsername.Ask(new ChangeUsernameRequest { username = name }, answer =>
        {
            if (answer.status == ChangeUsernameResponse.Status.UsernameOk)
                UpdateUserNameClientOnly(name.Trim());
            callback?.Invoke(answer.status);
        });

    public void UpdateUserNameClientOnly(string name)
    {
        if (userInfo.UserName == name)
            return;
        userInfo.UserName = name;
        userInfo.Dispatch(UpdatedName);
    }

    public void UpdateAvatar(int avatarId)
    {
        var former = AvatarId;
        ShowAvatar(avatarId);
        var request = new ChangeAvatarRequest { avatarId = avatarId };
        CameraEventManager.SendInBackground(
            () => Handlers.ChangeAvatar.Commit(request, putBack: () => ShowAvatar(former)));
    }

    public void FetchUsersInfo(IEnumerable<long> userIds, bool fullInfo, Action<List<Protocol.UserInfo>> callback)
    {
        var request = new GetUserInfoRequest { buildFullInfo = fullInfo };
        request.userIds.AddRange(userIds);
        Handlers.GetUserInfo.Ask(request, answer => callback(answer.userInfo));
    }

    /// <summary>Each of the two arguments is null if the server has no data for it.</summary>
    public void FetchUserProfile(long userId, Action<UserInfo?, UserGuildEffort?>? onComplete) =>
        Handlers.GetUserProfile.Ask(new GetUserProfileRequest { userId = userId }, answer =>
        {
            var profile = answer.userInfo?.ToUserInfo();
            if (profile != null)
                FriendsModel.Instance.Update(profile);
            onComplete?.Invoke(profile, answer.clanEffort is { } effort ? UserGuildEffortUtil.FromProto(effort, userId) : null);
        });

    public void FetchMoreBattles()
    {
        var offset = BattleHistory.Count;
        var request = new GetBattleHistoryRequest { offset = offset };
        Handlers.GetBattleHistory.Ask(request, page =>
        {
            // A page that was requested twice is added only once.
            if (page.status == SimpleStatus.Success && BattleHistory.Count == offset)
            {
                BattleHistory.AddRange(page.battleHistory);
                HasMoreBattlesHistory = page.battleHistory.Count == HistoryPage;
            }
            Dispatch(BattleHistoryUpdated);
        });
    }

    private void ShowAvatar(int avatarId)
    {
        userInfo.AvatarId = avatarId;
        Dispatch(UpdatedAvatar);
    }

    private void RefreshBattleHistory()
    {
        BattleHistory.Clear();
        MainThreadInvoker.InvokeAfterFrames(FramesBeforeNewHistory, FetchMoreBattles);
    }
}
