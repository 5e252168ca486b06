using System.Linq;
using Gloamcraft.Protocol;
using static Gloamcraft.Server.Tests.GuildMoves;

namespace Gloamcraft.Server.Tests;

/// <summary>Tests the cache of records and profiles that are requested often.</summary>
public sealed class PublicProfileCacheTests : IDisposable
{
    private readonly TestWorld world = WorldOfVeterans();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Changes_of_players_and_guilds_are_visible_to_others_at_once()
    {
        var ann = world.Join("ann");
        var ben = world.Join("ben");
        var cy = world.Join("cy");
        var tag = ann.Found();
        Assert.Equal(("ben", "", 1), Look());

        ben.Ask<ChangeUsernameResponse>(MessageCodeZL.CHANGE_USERNAME, new ChangeUsernameRequest { username = "Benno" });
        ben.Join(tag);
        Assert.Equal(("Benno", "Owls", 2), Look());
        Assert.Equal("Benno", cy.Guild(tag)!.members[1].userInfo!.name);

        ben.Ask(Handlers.SuicideUser);
        Assert.Equal((null, null, 1), Look());

        (string? Name, string? Guild, int Members) Look()
        {
            var request = new GetUserInfoRequest();
            request.userIds.Add(ben.Id);
            var seen = cy.Ask<GetUserInfoResponse>(MessageCodeZL.GET_USER_INFO, request).userInfo.SingleOrDefault();
            return (seen?.name, seen?.clanName, cy.Ask(Handlers.SearchGuilds).results.Single().clan!.membersCount);
        }
    }
}
