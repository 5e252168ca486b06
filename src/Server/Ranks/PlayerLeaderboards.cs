using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Lists the best players and the player's own position.</summary>
internal sealed class PlayerLeaderboards()
    : PlayerQuery<GetPlayerLeaderboardsRequest, GetPlayerLeaderboardsResponse>(Handlers.GetPlayerLeaderboards)
{
    private const int Length = 100;

    protected override GetPlayerLeaderboardsResponse Answer(
        GetPlayerLeaderboardsRequest request, Player player, Transaction transaction)
    {
        var answer = new GetPlayerLeaderboardsResponse
        {
            status = SimpleStatus.Success,
            entry = Row(player.Info, transaction),
            globalPosition = Ranks.PositionOf(player),
        };
        answer.globalLeaderboard.AddRange(
            Ranks.Best(transaction, Length).Select(id => Row(transaction.FindProfile(id)!.Info, transaction)));
        return answer;
    }

    /// <summary>The data that a row shows. Clients request the full profile separately.</summary>
    private static UserInfo Row(UserInfo player, Transaction transaction) => new()
    {
        userId = player.userId,
        name = player.name,
        avatarId = player.avatarId,
        level = player.level,
        experience = player.experience,
        rating = player.rating,
        arenaLevel = player.arenaLevel,
        clanTag = player.clanTag,
        clanName = player.clanName,
        clanBadgeId = player.clanBadgeId,
        previousGlobalPosition = Ranks.FormerPositionOf(player.userId, transaction),
    };
}
