using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class SetAvailability()
    : PlayerOperation<SetUsersAvailabilityRequest, SimpleResponse>(Handlers.SetUsersAvailability)
{
    protected override SimpleResponse Answer(SetUsersAvailabilityRequest request, Player player, Transaction transaction)
    {
        transaction.Server.World.PresenceOf(player.Id)!.Availability = request.newStatus;
        return Success;
    }
}
