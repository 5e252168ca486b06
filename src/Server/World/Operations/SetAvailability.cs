using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class SetAvailability()
    : PlayerOperation<SetUsersAvailabilityRequest, SimpleResponse>(Handlers.SetUsersAvailability)
{
    /// <summary>The availability is not stored. Clients report it again after each reconnect, also during a battle.</summary>
    public override bool OnlyReads => true;

    protected override SimpleResponse Answer(SetUsersAvailabilityRequest request, Player player, Transaction transaction)
    {
        transaction.Server.World.PresenceOf(player.Id)!.Availability = request.newStatus;
        return Success;
    }
}
