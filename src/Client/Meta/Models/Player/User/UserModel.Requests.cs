using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public partial class UserModel
{
    private const int ShortHistory = 3;
    private const int HistoryPage = 10;

    /// <summary>Time for the server to enter the battle.</summary>
    private const int FramesBeforeNewHistory = 120;

    /// <summary>The latest first.</summary>
    public List<BattleHistoryInfo> BattleHistory { get; private set; } = [];
    public bool HasMoreBattlesHistory { get; private set; }

    /// <summary>Blanks around it are dropped, here as at the server.</summary>
    public void UpdateUserName(string name, Action<ChangeUsernameResponse.Status>? callback) =>
        World.Ask<ChangeUsernameResponse>(MessageCodeZL.CHANGE_USERNAME, new ChangeUsernameRequest { username = name }, answer =>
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
        userInfo.AvatarId = avatarId;
        World.Send(MessageCodeZL.CHANGE_AVATAR, new ChangeAvatarRequest { avatarId = avatarId });
        Dispatch(UpdatedAvatar);
    }

    public void FetchUsersInfo(IEnumerable<long> userIds, bool fullInfo, Action<List<Protocol.UserInfo>> callback)
    {
        var request = new GetUserInfoRequest { buildFullInfo = fullInfo };
        request.userIds.AddRange(userIds);
        World.Ask<GetUserInfoResponse>(MessageCodeZL.GET_USER_INFO, request, answer => callback(answer.userInfo));
    }

    /// <summary>Each of the two is null where the server has none.</summary>
    public void FetchUserProfile(long userId, Action<UserInfo?, UserGuildEffort?>? onComplete) =>
        Handlers.GetUserProfile.Send(new GetUserProfileRequest { userId = userId }, answer => onComplete?.Invoke(
            answer?.userInfo?.ToUserInfo(),
            answer?.clanEffort is { } effort ? UserGuildEffortUtil.FromProto(effort, userId) : null));

    public void FetchMoreBattles()
    {
        var offset = BattleHistory.Count;
        var request = new GetBattleHistoryRequest { offset = offset };
        World.Ask<GetBattleHistoryResponse>(MessageCodeZL.GET_BATTLE_HISTORY, request, page =>
        {
            // A page that was asked for twice fits only once.
            if (page.status == SimpleStatus.Success && BattleHistory.Count == offset)
            {
                BattleHistory.AddRange(page.battleHistory);
                HasMoreBattlesHistory = page.battleHistory.Count == HistoryPage;
            }
            Dispatch(BattleHistoryUpdated);
        });
    }

    private void RefreshBattleHistory()
    {
        BattleHistory.Clear();
        MainThreadInvoker.InvokeAfterFrames(FramesBeforeNewHistory, FetchMoreBattles);
    }
}
