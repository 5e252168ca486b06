using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class SetAvailability()
    : PlayerOperation<SetUsersAvailabilityRequest, SimpleResponse>(Handlers.SetUsersAvailability)
{
    /// <summary>Doesn't wait for a battle's result, because clients send this also during a battle, after a reconnect.</summary>
    public override Task WhenReady(object request, ClientSession client) => Task.CompletedTask;

    protected override SimpleResponse Answer(SetUsersAvailabilityRequest request, Player player, Transaction transaction)
    {
        transaction.Server.World.PresenceOf(player.Id)!.Availability = request.newStatus;
        return Success;
    }
}
