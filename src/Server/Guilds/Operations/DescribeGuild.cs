using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Describes a guild. An empty tag means the player's own. If the player has none, the answer is successful but empty.
/// </summary>
internal sealed class DescribeGuild() : PlayerQuery<GetClanInfoRequest, GetClanInfoResponse>(Handlers.GetGuildInfo)
{
    protected override GetClanInfoResponse? Answer(GetClanInfoRequest request, Player player, Transaction transaction) =>
        (string.IsNullOrEmpty(request.tag) ? Guild.Of(player) : Guild.Find(transaction, request.tag)) is { } guild
            ? new GetClanInfoResponse { status = SimpleStatus.Success, clanInfo = guild.DescribeTo(player) }
            : string.IsNullOrEmpty(request.tag) ? new GetClanInfoResponse { status = SimpleStatus.Success } : null;
}
