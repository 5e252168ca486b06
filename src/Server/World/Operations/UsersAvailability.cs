using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class UsersAvailability()
    : PlayerOperation<GetUsersAvailabilityRequest, GetUsersAvailabilityResponse>(Handlers.GetUsersAvailability)
{
    private const int MostAtOnce = 1000;

    protected override GetUsersAvailabilityResponse Answer(
        GetUsersAvailabilityRequest request, Player player, Transaction transaction)
    {
        var answer = new GetUsersAvailabilityResponse();
        answer.infos.AddRange(request.userIds.Take(MostAtOnce).Select(id => new GetUsersAvailabilityResponse.UserAvailabilityInfo
        {
            id = id,
            status = transaction.Server.World.AvailabilityOf(id),
        }));
        return answer;
    }
}
