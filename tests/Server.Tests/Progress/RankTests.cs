using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class RankTests
{
    [Fact]
    public void Leaderboard_is_ordered_by_rating_and_contains_yesterdays_positions()
    {
        using var world = new TestWorld();
        var ann = world.Join("ann");
        var ben = world.Join("ben");
        var cy = world.Join("cy");
        ann.Change(player => player.Info.rating = 50);
        Assert.Equal(-1, ann.Login.userInfo!.previousGlobalPosition);
        Assert.Equal([(ann.Id, -1), (cy.Id, -1), (ben.Id, -1)], Rows(ann));
        Assert.Equal([0, 2, 1], new[] { ann, ben, cy }.Select(player => Ask(player).globalPosition));

        world.Pass(TimeSpan.FromDays(1));
        ben.Change(player => player.Info.rating = 60);
        world.Restart();
        var back = world.Join("ben");
        Assert.Equal(2, back.Login.userInfo!.previousGlobalPosition);
        Assert.Equal([(ben.Id, 2), (ann.Id, 0), (cy.Id, 1)], Rows(back));
    }

    private static GetPlayerLeaderboardsResponse Ask(TestPlayer player) =>
        player.Ask<GetPlayerLeaderboardsResponse>(MessageCodeZL.GET_PLAYER_LEADERBOARDS, new GetPlayerLeaderboardsRequest());

    private static IEnumerable<(long, int)> Rows(TestPlayer player) =>
        Ask(player).globalLeaderboard.Select(row => (row.userId, row.previousGlobalPosition));
}
