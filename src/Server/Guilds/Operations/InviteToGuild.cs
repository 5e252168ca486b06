using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Invites a friend to the player's guild. Other players cannot be invited, to prevent spam.</summary>
internal sealed class InviteToGuild() : PlayerOperation<InviteToClanRequest, SimpleResponse>(Handlers.InviteUserToGuild)
{
    protected override SimpleResponse? Answer(InviteToClanRequest request, Player player, Transaction transaction) =>
        transaction.Feature<Circle>().AreFriends(player.Id, request.invitedUserId)
            && transaction.Find(request.invitedUserId) is { } invited && Guild.Of(player)?.Invite(player, invited) == true
            ? Success
            : null;
}
