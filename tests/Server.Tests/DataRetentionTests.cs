using System.IO;
using System.Linq;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>Tests which data stays on the operator's disk, and for how long.</summary>
public sealed class DataRetentionTests : IDisposable
{
    private string file = "";
    private readonly TestWorld world;

    public DataRetentionTests() => world = new(options => Keep(options with { MakesVeterans = true, RateLimitFactor = 1 }));

    public void Dispose() => world.Dispose();

    [Fact]
    public void Deleting_an_account_erases_everything_except_recordings_that_an_opponent_can_watch()
    {
        const string secret = "What nobody else shall read";
        var ann = world.Join("ann");
        var ben = world.Join("ben");
        ann.Change(player => new Tickets(player.Transaction).Open(player.Id, "Support", secret, []));
        Fight(ann, 0);
        Fight(ann, ben.Id);

        Assert.Equal(SimpleStatus.Success, ann.Ask(Handlers.SuicideUser).status);
        Assert.Equal([(ann.Id, ben.Id)], Kept());
        Assert.Equal(SimpleStatus.Success, ben.Ask(Handlers.SuicideUser).status);
        Assert.Empty(Kept());

        world.Server.Dispose();
        Assert.All(Directory.GetFiles(Path.GetDirectoryName(file)!),
            path => Assert.DoesNotContain(secret, Encoding.UTF8.GetString(File.ReadAllBytes(path))));
    }

    [Fact]
    public void Recording_is_deleted_when_neither_player_has_it_in_the_history()
    {
        var ann = world.Join("ann");
        var ben = world.Join("ben");
        Fight(ann, ben.Id);
        Fight(ann, 0, Limits.RecordingsOfPlayer + 10);
        Assert.Equal(Limits.RecordingsOfPlayer + 1, Kept().Count);
        Assert.Contains((ann.Id, ben.Id), Kept());
        Fight(ben, 0, Limits.RecordingsOfPlayer);
        Assert.DoesNotContain((ann.Id, ben.Id), Kept());
    }

    [Fact]
    public void Recording_that_only_a_deleted_player_could_find_is_deleted()
    {
        TestPlayer ann = world.Join("ann"), ben = world.Join("ben");
        Fight(ann, ben.Id);
        Fight(ben, 0, Limits.RecordingsOfPlayer);
        Assert.Contains((ann.Id, ben.Id), Kept());
        ann.Ask(Handlers.SuicideUser);
        Assert.DoesNotContain((ann.Id, ben.Id), Kept());
    }

    [Fact]
    public void Full_recording_storage_deletes_battles_of_the_player_who_has_most()
    {
        world.Restart(options => options with { MegabytesOfRecordings = 1 });
        TestPlayer ann = world.Join("ann"), ben = world.Join("ben"), cheat = world.Join("cheat");
        Fight(ann, 0, 10, ticks: 1500);
        Fight(cheat, 0, 90, ticks: 1500);
        Fight(ben, 0, 10, ticks: 1500);
        var kept = Kept().CountBy(battle => battle.Item1).ToDictionary();
        Assert.Equal((10, 10), (kept[ann.Id], kept[ben.Id]));
        Assert.InRange(kept[cheat.Id], 10, 80);
    }

    private static void Fight(TestPlayer player, long opponent, int times = 1, int ticks = 1)
    {
        for (var i = 0; i < times; i++)
        {
            player.Change(left => BattleResults.Record(
                left.Transaction, BattleSetup.Create(left, default, null, default), (left.Id, opponent), CreepOwner.LeftPlayer,
                [.. Enumerable.Range(0, ticks).Select(tick => new RemoteTick { time = tick * 200 })]));
        }
    }

    private List<(long, long)> Kept() => world.Server.Database.Read(
        "SELECT leftPlayer, rightPlayer FROM battles", row => (row.GetInt64(0), row.GetInt64(1)));

    private ServerOptions Keep(ServerOptions options)
    {
        file = options.DataFile;
        return options;
    }
}
