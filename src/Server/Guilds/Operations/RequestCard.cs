using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class RequestCard() : PlayerOperation<RequestCardRequest, SimpleResponse>(Handlers.RequestCardRequest)
{
    protected override SimpleResponse? Answer(RequestCardRequest request, Player player, Transaction transaction) =>
        Guild.Of(player)?.RequestCard(player, request.spellType) == true ? Success : null;
}
