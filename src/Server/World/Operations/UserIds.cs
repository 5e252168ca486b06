using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Which players belong to the identities of the asker's friends. Nobody learns that of strangers.</summary>
internal sealed class UserIds() : PlayerOperation<GetUserIdsRequest, GetUserIdsResponse>(Handlers.GetUserIds)
{
    protected override GetUserIdsResponse Answer(GetUserIdsRequest request, Player player, Transaction transaction)
    {
        var answer = new GetUserIdsResponse();
        answer.userIdSnInfo.AddRange(
            transaction.Feature<Circle>().FriendsAmong(request.snInfo.Take(Limits.PeopleOfRequest), player.Id));
        return answer;
    }
}
