using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class SetAvailability() : PlayerOperation<SetUsersAvailabilityRequest, SimpleResponse>(Handlers.SetUsersAvailability)
{
    protected override SimpleResponse Answer(SetUsersAvailabilityRequest request, Player player, GameServer server)
    {
        player.Availability = request.newStatus;
        return Success;
    }
}
