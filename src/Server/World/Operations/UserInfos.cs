using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Returns the public profiles of players. Unknown ids are left out.</summary>
internal sealed class UserInfos() : PlayerQuery<GetUserInfoRequest, GetUserInfoResponse>(Handlers.GetUserInfo)
{
    protected override GetUserInfoResponse Answer(GetUserInfoRequest request, Player player, Transaction transaction)
    {
        var answer = new GetUserInfoResponse { status = SimpleStatus.Success };
        answer.userInfo.AddRange(request.userIds.Distinct().Take(Limits.PlayersOfRequest)
            .Select(id => transaction.FindProfile(id)?.Info).OfType<UserInfo>());
        return answer;
    }
}
