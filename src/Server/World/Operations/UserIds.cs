using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Which players belong to the identities of other networks.</summary>
internal sealed class UserIds() : PlayerOperation<GetUserIdsRequest, GetUserIdsResponse>(Handlers.GetUserIds)
{
    protected override GetUserIdsResponse Answer(GetUserIdsRequest request, Player player, Transaction transaction)
    {
        var answer = new GetUserIdsResponse();
        foreach (var identity in request.snInfo.Take(Limits.PeopleOfRequest))
        {
            if (transaction.Server.Accounts.Find(
                new SocialNetworkLoginInfo { snType = identity.snType, snId = identity.snId }) is { } account)
            {
                answer.userIdSnInfo.Add(new SNInfoUserIdPair { userId = account.Id, sn = identity });
            }
        }
        return answer;
    }
}
