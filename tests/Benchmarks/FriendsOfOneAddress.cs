using System.Diagnostics;
using System.Linq;
using System.Text;
using System.Text.Json.Nodes;
using System.Threading;
using System.Threading.Tasks;
using Gloamcraft.Protocol;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Thirty friends behind one address, such as a school's, join the circle and a guild, lose their connections, return, and play,
/// all at the same time. None of them may meet a limit.
/// </summary>
internal static class FriendsOfOneAddress
{
    public const string Name = "friends of one address";

    private const int Friends = 30;
    private const string Home = "127.0.0.40";

    private static readonly TimeSpan longestMatch = TimeSpan.FromSeconds(90);

    /// <summary>Returns whether everybody was served.</summary>
    public static bool Run()
    {
        using var server = new ServerProcess(makesVeterans: true);
        using var leader = LogIn(0, out var leaderId);
        var guild = Attacks.FoundGuild(leader, leaderId).roomId!;
        var inCircle = CountFriends(JoinCircle);
        var inGuild = CountFriends(number => number == 0 || JoinGuild(number, guild));
        var returned = CountFriends(number => new InterruptedPlayer(NameOf(number), Home).Returns());

        var isOver = false;
        var players = Enumerable.Range(0, Friends)
            .Select(number => new MatchPlayer(NameOf(number), Home, () => Volatile.Read(ref isOver))).ToList();
        // Half of them win their first match.
        for (var clock = Stopwatch.StartNew();
            clock.Elapsed < longestMatch && players.Sum(player => player.PaidBattles) < Friends / 2;)
        {
            Thread.Sleep(100);
        }
        var paid = players.Sum(player => player.PaidBattles);
        Volatile.Write(ref isOver, true);
        Console.WriteLine(
            $"{Name}: of {Friends}, {inCircle} joined the circle, {inGuild} are in the guild, "
            + $"{returned} continued their session; {paid} matches paid; "
            + (server.HasHeldUpSomebody ? "SOMEBODY MET A LIMIT" : "nobody had to wait"));
        return (inCircle, inGuild, returned) == (Friends, Friends, Friends) && paid >= Friends / 2 && !server.HasHeldUpSomebody;
    }

    private static int CountFriends(Func<int, bool> succeeds)
    {
        var count = 0;
        Parallel.For(0, Friends, new ParallelOptions { MaxDegreeOfParallelism = Friends }, number =>
        {
            if (succeeds(number))
                Interlocked.Increment(ref count);
        });
        return count;
    }

    private static string NameOf(int number) => $"friend{number}";

    private static TestClient LogIn(int number, out long id)
    {
        var client = new TestClient(ServerProcess.WorldPort, home: Home);
        id = client.Login(TestClient.Guest(NameOf(number)), true)!.loginId;
        return client;
    }

    /// <summary>Signs in to the circle, and links the membership to the player.</summary>
    private static bool JoinCircle(int number)
    {
        var entry = Attacks.JoinCircle(Home, NameOf(number));
        if (entry.Length == 0)
            return false;
        var token = (string)JsonNode.Parse(entry)!["token"]!;
        var person = JsonNode.Parse(Attacks.CallWeb(Home,
            $"GET /circle/me?fields=id,third_party_id HTTP/1.1\r\nAuthorization: Bearer {token}\r\n\r\n"))!;
        using var client = LogIn(number, out _);
        return client.Ask<LinkSNResponse>(HandlerCode.LINK_REQUEST, new LinkSNRequest
        {
            loginInfo = new SocialNetworkLoginInfo
            {
                snType = SocialNetworkType.FACEBOOK,
                snId = (string)person["id"]!,
                validationData = Encoding.UTF8.GetBytes((string)person["third_party_id"]!),
            },
        })?.status == LinkStatus.OK;
    }

    private static bool JoinGuild(int number, string tag)
    {
        using var client = LogIn(number, out _);
        var answer = client.Ask<JoinClanResponse>(Handlers.JoinGuild.Code, new JoinClanRequest { tag = tag });
        return answer?.status == SimpleStatus.Success;
    }
}
