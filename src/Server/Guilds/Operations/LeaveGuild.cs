using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class LeaveGuild() : PlayerOperation<LeaveClanRequest, SimpleResponse>(Handlers.LeaveGuild)
{
    protected override SimpleResponse? Answer(LeaveClanRequest request, Player player, Transaction transaction) =>
        Guild.Of(player)?.Leave(player) == true ? Success : null;
}
