using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Accepts or declines an invitation. Declining succeeds even if the guild no longer exists.</summary>
internal sealed class AnswerInvitation()
    : PlayerOperation<RespondToClanInviteRequest, JoinClanResponse>(Handlers.RespondToGuildInvite)
{
    protected override JoinClanResponse? Answer(RespondToClanInviteRequest request, Player player, Transaction transaction)
    {
        if (!request.accept)
        {
            if (GuildAffairs.Of(player).Invitations.RemoveAll(invitation => invitation.Tag == request.tag) > 0)
                transaction.Feature<InteractionLimits>().Decline(request.tag!, player);
            return new JoinClanResponse { status = SimpleStatus.Success };
        }
        return Guild.Find(transaction, request.tag) is { } guild && guild.AcceptInvitation(player)
            ? new JoinClanResponse { status = SimpleStatus.Success, clanInfo = guild.DescribeTo(player) }
            : null;
    }
}
