using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Returns the player ids for the identities of the player's friends. Identities of others are left out.</summary>
internal sealed class UserIds() : PlayerQuery<GetUserIdsRequest, GetUserIdsResponse>(Handlers.GetUserIds)
{
    protected override GetUserIdsResponse Answer(GetUserIdsRequest request, Player player, Transaction transaction)
    {
        var answer = new GetUserIdsResponse();
        answer.userIdSnInfo.AddRange(
            transaction.Feature<Circle>().FriendsAmong(request.snInfo.Take(Limits.PlayersOfRequest), player.Id));
        return answer;
    }
}
