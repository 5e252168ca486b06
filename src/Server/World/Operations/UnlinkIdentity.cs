using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class UnlinkIdentity() : PlayerOperation<UnlinkSNRequest, UnlinkSNResponse>(HandlerCode.UNLINK_REQUEST)
{
    protected override UnlinkSNResponse? Answer(UnlinkSNRequest request, Player player, Transaction transaction)
    {
        transaction.Feature<Circle>().Leave(player, request.snType);
        return transaction.Server.Accounts.Unlink(request.snType, player.Id)
            ? new UnlinkSNResponse { status = LinkStatus.OK }
            : null;
    }
}
