using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class UsersAvailability()
    : PlayerQuery<GetUsersAvailabilityRequest, GetUsersAvailabilityResponse>(Handlers.GetUsersAvailability)
{
    protected override GetUsersAvailabilityResponse Answer(
        GetUsersAvailabilityRequest request, Player player, Transaction transaction)
    {
        var answer = new GetUsersAvailabilityResponse();
        foreach (var id in request.userIds.Distinct().Take(Limits.PlayersOfRequest))
            answer.infos.Add(new() { id = id, status = ComputerPlayers.AvailabilityOf(transaction, id) });
        return answer;
    }
}
