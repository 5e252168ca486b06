using System.Diagnostics;
using System.Linq;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;
using Gloamcraft.Protocol;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Attacks a server in different ways, while normal players use it. They must be answered within a second, be paid for a match,
/// and be able to continue an interrupted session. The server's memory and log must stay within their limits.
/// </summary>
internal static class AttackBenchmark
{
    private const int MostMegabytes = 300, MostLogged = 10 << 20, LongestWait = 1000;

    /// <summary>
    /// How long finding a battle may take, in milliseconds. Without an opponent, this player gets a bot after up to ten seconds,
    /// and the battle begins a second later.
    /// </summary>
    private const int LongestSearch = 11_000 + LongestWait;

    /// <summary>The shortest measurement, and the time within which somebody must have been paid for a match.</summary>
    private static readonly TimeSpan measured = TimeSpan.FromSeconds(20), longestMatch = TimeSpan.FromSeconds(60);

    /// <summary>Returns the number of attacks that have succeeded.</summary>
    public static int Run(string name)
    {
        Console.WriteLine(
            "attack          player waits (ms): half  99%   all  logins  battles  paid  spoiled  session   memory      log");
        var failed = Attacks.All.Where(attack => name is "" || attack.Key == name)
            .Count(attack => !Withstands(attack.Key, attack.Value));
        return name is not ("" or FriendsOfOneAddress.Name) || FriendsOfOneAddress.Run() ? failed : failed + 1;
    }

    private static bool Withstands(string name, Action<Func<bool>> attack)
    {
        using var server = new ServerProcess(makesVeterans: true);
        var isOver = false;
        bool IsOver() => Volatile.Read(ref isOver);
        var attacker = new Thread(() => attack(IsOver));
        var home = Attacks.UsesPlayersAddress(name) ? Attacks.Home : ServerProcess.HomeOf(999);
        using var player = new TestClient(ServerProcess.WorldPort, home: home);
        player.Login(TestClient.Guest("player"));
        var interrupted = new InterruptedPlayer("interrupted", home);
        Populate();
        attacker.Start();
        Thread.Sleep(4000);
        var others = Enumerable.Range(0, 4).Select(i => new MatchPlayer($"other{i}", ServerProcess.HomeOf(1000 + i), IsOver))
            .ToList();
        var waits = new List<double>();
        var logins = new List<double>();
        for (var clock = Stopwatch.StartNew();
            clock.Elapsed < measured || clock.Elapsed < longestMatch && others.All(other => other.PaidBattles == 0);
            Thread.Sleep(50))
        {
            waits.Add(Time(() => Change(player, waits.Count)));
            if (waits.Count % 20 == 0)
                logins.Add(Time(() => LogIn(home, logins.Count)));
        }
        var search = others.Max(other => other.LongestSearch.TotalMilliseconds);
        var paid = others.Sum(other => other.PaidBattles);
        var spoiled = others.Sum(other => other.SpoiledBattles);
        Volatile.Write(ref isOver, true);
        // An attacker may wait for an opponent who has left. The end of the server ends that.
        attacker.Join(TimeSpan.FromSeconds(10));
        logins.Add(Time(() => LogIn(home, logins.Count)));
        var canContinue = interrupted.Returns();
        waits.Sort();
        Console.WriteLine(
            $"{name,-32} {waits[waits.Count / 2],6:0} {waits[waits.Count * 99 / 100],4:0} {waits[^1],5:0} "
            + $"{logins.Max(),7:0} {search,8:0} {paid,5} {spoiled,8} {(canContinue ? "kept" : "LOST"),8} "
            + $"{server.MostMegabytes,5} MB {server.Logged >> 10,5} KB");
        return waits[^1] < LongestWait && logins.Max() < LongestWait && search < LongestSearch && paid > 0 && canContinue
            && server.MostMegabytes < MostMegabytes && server.Logged < MostLogged;
    }

    /// <summary>Creates 200 players, and a guild for every ten of them.</summary>
    private static void Populate() => Parallel.For(0, 200, i =>
    {
        using var client = new TestClient(ServerProcess.WorldPort, home: ServerProcess.HomeOf(i));
        var id = client.Login(TestClient.Guest($"somebody{i}"))!.loginId;
        if (i % 10 == 0)
            Attacks.FoundGuild(client, id);
    });

    /// <summary>Returns the time in milliseconds, or infinity if the request was refused or the connection closed.</summary>
    private static double Time(Func<bool> succeeds)
    {
        var clock = Stopwatch.StartNew();
        try
        {
            return succeeds() ? clock.Elapsed.TotalMilliseconds : double.PositiveInfinity;
        }
        catch (SocketException)
        {
            return double.PositiveInfinity;
        }
    }

    private static bool Change(TestClient player, int count) => player.Ask<SimpleResponse>(
        MessageCodeZL.CHANGE_AVATAR, new ChangeAvatarRequest { avatarId = 2 + count % 2 })?.status == SimpleStatus.Success;

    /// <summary>Asks for the settings and registers, like a game that starts for the first time.</summary>
    private static bool LogIn(string home, int count)
    {
        if (!Attacks.CallWeb(home, "GET /settings HTTP/1.1\r\n\r\n").StartsWith('{'))
            return false;
        using var friend = new TestClient(ServerProcess.WorldPort, home: home);
        return friend.Login(TestClient.Guest($"friend{count}")) is { loginId: > 0 } && Change(friend, count);
    }
}
