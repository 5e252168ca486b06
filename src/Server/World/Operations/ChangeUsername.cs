using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ChangeUsername()
    : PlayerOperation<ChangeUsernameRequest, ChangeUsernameResponse>(Handlers.ChangeUsername)
{
    protected override ChangeUsernameResponse Answer(ChangeUsernameRequest request, Player player, Transaction transaction)
    {
        var name = (request.username ?? "").Trim();
        var status = PlayerName.Check(name, transaction.Mechanics);
        if (status == ChangeUsernameResponse.Status.UsernameOk)
            player.Info.name = name;
        return new ChangeUsernameResponse { status = status };
    }
}
