using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Public guilds only, whatever way in the request names.</summary>
internal sealed class JoinGuild() : PlayerOperation<JoinClanRequest, JoinClanResponse>(Handlers.JoinGuild)
{
    protected override JoinClanResponse? Answer(JoinClanRequest request, Player player, Transaction transaction) =>
        Guild.Find(transaction, request.tag) is { } guild && guild.Welcomes(player)
            && transaction.Feature<InteractionLimits>().Take(Limits.GuildsEntered, player) && guild.Join(player)
            ? new JoinClanResponse { status = SimpleStatus.Success, clanInfo = guild.DescribeTo(player) }
            : null;
}
