using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The public descriptions of players; unknown ones are left out.</summary>
internal sealed class UserInfos() : PlayerOperation<GetUserInfoRequest, GetUserInfoResponse>(MessageCodeZL.GET_USER_INFO)
{
    private const int MostAtOnce = 200;

    protected override GetUserInfoResponse Answer(GetUserInfoRequest request, Player player, Transaction transaction)
    {
        var answer = new GetUserInfoResponse { status = SimpleStatus.Success };
        answer.userInfo.AddRange(request.userIds.Take(MostAtOnce).Select(id => transaction.Find(id)?.Info).OfType<UserInfo>());
        return answer;
    }
}
