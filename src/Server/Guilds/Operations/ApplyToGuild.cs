using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ApplyToGuild() : PlayerOperation<RequestToJoinClan, SimpleResponse>(Handlers.RequestToJoinGuild)
{
    protected override SimpleResponse? Answer(RequestToJoinClan request, Player player, Transaction transaction) =>
        Guild.Find(transaction, request.tag) is { } guild && guild.IsOpenFor(player)
            && transaction.Feature<InteractionLimits>().Take(Limits.GuildsEntered, player)
            && (guild.HasApplied(player) || guild.Apply(player) && guild.HasRoomForAddressOf(player))
            ? Success
            : null;
}
