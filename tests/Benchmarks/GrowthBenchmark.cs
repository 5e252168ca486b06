using System.Linq;
using System.Net;
using System.Text.RegularExpressions;
using System.Threading;
using System.Threading.Tasks;
using Gloamcraft.Battle;
using Gloamcraft.Playthrough;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Repeats what players do, and prints the types of which more objects stay in memory after each repetition. The players are
/// always the same, so nothing should be printed.
/// </summary>
internal static class GrowthBenchmark
{
    private const int Players = 10;

    private static readonly Dictionary<string, Action<TestWorld>> AtServer = new()
    {
        ["logins"] = LogIn,
        ["battles"] = Fight,
        ["guilds"] = MeetInGuild,
        ["circle"] = EnterCircle,
    };

    /// <param name="what">A key of <see cref="AtServer"/>, or "screens". If it is empty, everything is repeated.</param>
    /// <param name="count">How often. With fewer than 500 repetitions, a cache of the server still grows evenly.</param>
    public static void Run(string what, int count)
    {
        foreach (var (name, once) in AtServer.Where(entry => what == "" || what == entry.Key))
        {
            using var world = new TestWorld(options => options with
            {
                MakesVeterans = true,
                BattleTickMillis = 5,
                FaultInjector = null,
                Log = static _ => { },
                DataFile = "",
            });
            Report(name, count, () => once(world));
        }
        if (what is "" or "screens")
        {
            using var play = Play.StartVeteran(new PlayOptions { Cheats = true, Pictures = false }).DisarmBots();
            Report("screens", Math.Max(1, count / 100), () => VisitScreens(play));
        }
    }

    private static void Report(string what, int count, Action once)
    {
        // The first repetitions fill caches.
        Repeat();
        var first = HeapSnapshot.Count();
        Repeat();
        var second = HeapSnapshot.Count();
        Repeat();
        using var heap = new HeapSnapshot();
        foreach (var (type, number) in heap.Counts)
        {
            var earlier = second.GetValueOrDefault(type) - first.GetValueOrDefault(type);
            var later = number - second.GetValueOrDefault(type);
            // What is never freed grows evenly, unlike caches.
            if (Math.Min(earlier, later) > Math.Max(count / 2, 0.8 * Math.Max(earlier, later)))
            {
                var line = $"  {later} more {type}, kept by {heap.HoldersOf(type, later / 2)}";
                Console.WriteLine(Regex.Replace(line, @"\w+\.", ""));
            }
        }

        void Repeat()
        {
            for (var i = 0; i < count; i++)
                once();
            Console.WriteLine($"{what}: {GC.GetTotalMemory(forceFullCollection: true) >> 10} kB after {count} repetitions");
        }
    }

    /// <summary>Each session waits for its client, until the player's next login replaces it.</summary>
    private static void LogIn(TestWorld world) =>
        Parallel.For(0, Players, player => new TestPlayer(world, $"player{player}", canResume: true).Dispose());

    private static void Fight(TestWorld world)
    {
        using TestBattler ann = new(world.Server, "ann", useDatagrams: true), ben = new(world.Server, "ben", useDatagrams: false);
        world.Server.World.Transact(transaction => world.Server.Battles.Begin(
            BattleType.Multiplayer, transaction.Find(ann.Id)!, default, transaction.Find(ben.Id), default));
        ann.Enter();
        ben.Enter();
        ann.Surrender();
        for (var i = 0; i < 3; i++)
        {
            ann.Follow();
            ben.Follow();
        }
        ann.Finish(ben.Side);
        ben.Finish(ben.Side);
        Assert.True(SpinWait.SpinUntil(() => !world.Server.Battles.Running.Any(), Hang.Limit));
    }

    private static void MeetInGuild(TestWorld world)
    {
        const SpellType Card = SpellType.SpawnUnit_Archer;
        using TestPlayer ann = new(world, "ann"), ben = new(world, "ben");
        ann.Change(player => player.Grant(Rewards.Gold(1000)));
        Assert.True(ben.Join(ann.Found()));
        using (TestClient speaker = ann.EnterChat(), listener = ben.EnterChat())
        {
            speaker.Say(new ChatMessage { msg = "Hello" });
            Assert.NotEmpty(listener.Heard());
        }
        Assert.True(ann.Request(Card) && ben.Donate(1, Card) && ben.Request(Card) && ann.Donate(2, Card));
        Assert.True(ben.Ask(Handlers.LeaveGuild).IsSuccess() && ann.Ask(Handlers.LeaveGuild).IsSuccess());
        world.Pass(TimeSpan.FromDays(1));
    }

    private static void EnterCircle(TestWorld world)
    {
        using var visitor = new CircleVisitor(world);
        Assert.Equal(HttpStatusCode.OK, visitor.Enter("Ann", "owls at midnight", "moss"));
        Assert.NotNull(visitor.Get("me/friends"));
    }

    private static void VisitScreens(Play play)
    {
        play.TourGallery(static _ => { });
        play.Home().Tap("MainScreen/Battle").Step(1).Maybe("Fight anyway");
        play.Fight().Wait("Click to continue").Tap("BackgroundDisabler").Wait("MainMenu").Step(5).Home();
        play.LogInAgain().Home();
        play.Hear();
        play.TakeLog();
    }
}
