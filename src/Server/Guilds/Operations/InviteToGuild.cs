using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class InviteToGuild() : PlayerOperation<InviteToClanRequest, SimpleResponse>(Handlers.InviteUserToGuild)
{
    protected override SimpleResponse? Answer(InviteToClanRequest request, Player player, Transaction transaction) =>
        transaction.Find(request.invitedUserId) is { } invited && Guild.Of(player)?.Invite(player, invited) == true
            ? Success
            : null;
}
