using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Describes a guild. An empty tag means the player's own. If there is no such guild, the answer is successful but empty.
/// </summary>
internal sealed class DescribeGuild() : PlayerQuery<GetClanInfoRequest, GetClanInfoResponse>(Handlers.GetGuildInfo)
{
    protected override GetClanInfoResponse Answer(GetClanInfoRequest request, Player player, Transaction transaction)
    {
        var guild = string.IsNullOrEmpty(request.tag) ? Guild.Of(player) : Guild.Find(transaction, request.tag);
        return new GetClanInfoResponse { status = SimpleStatus.Success, clanInfo = guild?.DescribeTo(player) };
    }
}
