using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The best players, and where the asker stands.</summary>
internal sealed class PlayerLeaderboards()
    : PlayerOperation<GetPlayerLeaderboardsRequest, GetPlayerLeaderboardsResponse>(MessageCodeZL.GET_PLAYER_LEADERBOARDS)
{
    private const int Length = 100;

    protected override GetPlayerLeaderboardsResponse Answer(
        GetPlayerLeaderboardsRequest request, Player player, Transaction transaction)
    {
        var answer = new GetPlayerLeaderboardsResponse
        {
            status = SimpleStatus.Success,
            entry = Row(player),
            globalPosition = Ranks.PositionOf(player),
        };
        answer.globalLeaderboard.AddRange(Ranks.Best(transaction, Length).Select(id => Row(transaction.Find(id)!)));
        return answer;
    }

    /// <summary>What a row shows; the rest comes with the profile.</summary>
    private static UserInfo Row(Player player) => new()
    {
        userId = player.Id,
        name = player.Info.name,
        avatarId = player.Info.avatarId,
        level = player.Info.level,
        experience = player.Info.experience,
        rating = player.Info.rating,
        arenaLevel = player.Info.arenaLevel,
        clanTag = player.Info.clanTag,
        clanName = player.Info.clanName,
        clanBadgeId = player.Info.clanBadgeId,
        previousGlobalPosition = Ranks.FormerPositionOf(player),
    };
}
