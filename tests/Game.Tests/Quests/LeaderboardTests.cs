using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Game.Tests;

public sealed class LeaderboardTests
{
    private const string FriendsTab = "Head/Tabs/ItemRenderer001", WorldTab = "Head/Tabs/ItemRenderer002";

    [Fact]
    public void Leaderboard_shows_players_with_their_guilds_in_the_servers_order() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(
            new PlayOptions { Pictures = false, AtServer = static options => options with { HasCircles = false } });
        play.Wait("Battle").FoundGuild("Owls");
        play.Tap("Quests").Tap(WorldTab).Wait("Owls").Home().Later(24).Climbed(700, 0);
        var (best, own) = play.ChangeOnServer(player =>
            (Ranks.Best(player.Transaction, 100).ConvertAll(id => player.Transaction.Find(id)!.Info), Ranks.PositionOf(player)));
        play.Tap("Quests").Tap(WorldTab).Wait($"Top {best.Count}").Wait(best[0].clanName!).Wait("Owls").Wait("Change");
        Assert.Equal(own + 1, Rows(false)[0].Rank);

        var seen = new SortedDictionary<int, long>();
        for (var turns = 0; turns < 100 && seen.Count < best.Count; turns++, play.Wheel("700,500", -3).Step(0.3))
        {
            foreach (var row in Rows(false).Where(row => row.Index > 2))
                seen[row.Rank] = row.User!.UserId;
        }
        Assert.Equal(best.Select(user => user.userId), seen.Values);
        play.Tap(best[^2].name!).Wait("Profile").Step(1).Back();

        play.FaultInjector.Plan(
            new("world", MessageCodeZL.GET_PLAYER_LEADERBOARDS),
                new Fault(FaultKind.Refuse) { Answer = new GetPlayerLeaderboardsResponse() });
        LeaderboardsModel.Instance.RequestLeaderboards();
        play.Tap("Throne of Legends").Wait("2,900 trophies to go.*").Wait($"Top {best.Count}");
        Assert.Equal(own + 1, Rows(false)[0].Rank);
        play.Tap(FriendsTab).Wait("This server has no Lantern Circle*");
        Assert.False(play.Sees("Join the circle"));
        play.Tap("Header/Settings").Wait("SettingsPopup").Step(1);
        Assert.False(play.Sees("Friends/Link"));
    });

    [Fact]
    public void Friends_leaderboard_is_filled_after_linking_the_network() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Quests").Tap(FriendsTab);
        play.Tap("Join the circle").SignIn("Ada", Play.CircleWord).Wait("Nobody else*");
        Assert.Equal(1, Rows(true).Single().Rank);

        var best = play.ChangeOnServer(player => Ranks.Best(player.Transaction, 1)[0]);
        using (var online = new TestBattler(play.Server, "Bo", useDatagrams: false))
        {
            FriendsModel.Instance.AddUserFriends([online.Id, best]);
            play.Gone("Nobody else*").Wait("Player/Status");
            // With equal rating, the newer account comes first.
            Assert.Equal([best, online.Id, UserModel.Instance.UserId], Rows(true).Select(row => row.User!.UserId));
            Assert.Equal(3, LeaderboardsModel.Instance.FriendLeaderboardPosition);
        }
        play.Gone("Player/Status");
    });

    [Fact]
    public void Profile_of_the_player_who_was_clicked_last_is_shown() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Quests").Tap(WorldTab).Wait("Nettle*");
        play.DelayAnswer(Handlers.GetUserProfile.Code, 3);

        play.Tap("Nettle*").Step(1).Tap("Odile*").Wait("UserDetailsPopup").Step(1);

        Assert.StartsWith("Odile", play.Read("Head/Name"));
    });

    private static List<RankRenderer> Rows(bool ofFriends) =>
    [
        .. SceneBehaviourProxy.FindObjectsOfType<RankScrollableList>().Single(list => list.IsFriendLeaderboards == ofFriends)
            .Renderers.Cast<RankRenderer>().Where(row => row.User != null).OrderBy(row => row.Index),
    ];
}
