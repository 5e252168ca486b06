using System.Diagnostics;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Gloamcraft.Protocol;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Strangers do their worst to a server, and a player beside them wants to play: is answered within a second, while the server
/// keeps to its memory and its log.
/// </summary>
internal static class AttackBenchmark
{
    private const int MostMegabytes = 300, MostLogged = 10 << 20, LongestWait = 1000;

    private static readonly TimeSpan measured = TimeSpan.FromSeconds(15);

    /// <summary>Returns how many attacks have done harm.</summary>
    public static int Run(string name)
    {
        Console.WriteLine("attack          player waits (ms): half  99%   all  logins   memory      log");
        return Attacks.All.Where(attack => name is "" || attack.Key == name)
            .Count(attack => !Withstands(attack.Key, attack.Value));
    }

    private static bool Withstands(string name, Action<Func<bool>> attack)
    {
        using var server = new ServerProcess(makesVeterans: true);
        var isOver = false;
        var attacker = new Thread(() => attack(() => Volatile.Read(ref isOver)));
        using var player = new TestClient(ServerProcess.WorldPort);
        player.Login(TestClient.Guest("player"));
        Populate();
        attacker.Start();
        Thread.Sleep(2000);
        var (waits, logins) = (new List<double>(), new List<double>());
        for (var clock = Stopwatch.StartNew(); clock.Elapsed < measured; Thread.Sleep(50))
        {
            waits.Add(Time(() => Change(player, waits.Count)));
            if (waits.Count % 20 == 0)
                logins.Add(Time(() => LogIn(logins.Count)));
        }
        Volatile.Write(ref isOver, true);
        attacker.Join();
        waits.Sort();
        Console.WriteLine(
            $"{name,-32} {waits[waits.Count / 2],6:0} {waits[waits.Count * 99 / 100],4:0} {waits[^1],5:0} {logins.Max(),7:0} "
            + $"{server.MostMegabytes,5} MB {server.Logged >> 10,5} KB");
        return waits[^1] < LongestWait && logins.Max() < LongestWait && server.MostMegabytes < MostMegabytes
            && server.Logged < MostLogged;
    }

    /// <summary>So many people, and a guild for every ten of them.</summary>
    private static void Populate() => Parallel.For(0, 200, i =>
    {
        using var client = new TestClient(ServerProcess.WorldPort, home: ServerProcess.HomeOf(i));
        var id = client.Login(TestClient.Guest($"somebody{i}"))!.loginId;
        if (i % 10 == 0)
            Attacks.FoundGuild(client, id);
    });

    private static double Time(Action action)
    {
        var clock = Stopwatch.StartNew();
        action();
        return clock.Elapsed.TotalMilliseconds;
    }

    private static void Change(TestClient player, int count)
    {
        var request = new ChangeAvatarRequest { avatarId = 2 + count % 2 };
        if (player.Ask<SimpleResponse>(MessageCodeZL.CHANGE_AVATAR, request)?.status != SimpleStatus.Success)
            throw new InvalidOperationException("The player was refused.");
    }

    private static void LogIn(int count)
    {
        using var friend = new TestClient(ServerProcess.WorldPort);
        if (friend.Login(TestClient.Guest($"friend{count}")) is not { loginId: > 0 })
            throw new InvalidOperationException("A friend was not let in.");
    }
}
