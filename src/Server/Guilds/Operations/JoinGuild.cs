using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Joins a public guild. The way of joining that the request names is ignored.</summary>
internal sealed class JoinGuild() : PlayerOperation<JoinClanRequest, JoinClanResponse>(Handlers.JoinGuild)
{
    protected override JoinClanResponse? Answer(JoinClanRequest request, Player player, Transaction transaction) =>
        Guild.Find(transaction, request.tag) is { } guild && guild.IsOpenFor(player)
            && transaction.Feature<InteractionLimits>().Take(Limits.GuildsEntered, player) && guild.Join(player)
            && guild.HasRoomForAddressOf(player)
            ? new JoinClanResponse { status = SimpleStatus.Success, clanInfo = guild.DescribeTo(player) }
            : null;
}
