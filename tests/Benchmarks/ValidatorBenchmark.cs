/*
 * Runs a battle validator on the loopback address and sends it the same serialized battles in four
 * rounds, printing the speed of each round. The content is registered before the settings and the
 * bots are built from it. Requests go out one at a time, so the result is the time of a single
 * battle from sending to the decoded answer, not the throughput under parallel load.
 */
using System.Diagnostics;
using System.Linq;
using System.Net;
using System.Net.Http;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Measures how many whole battles the validator simulates in a minute over HTTP. Bots play both sides, which is the most
/// expensive case.
/// </summary>
internal static class ValidatorBenchmark
{
    private const int Port = 4899;
    private const int Battles = 200;
    private const int Level = 8;

    /// <summary>Six minutes, in which every battle ends.</summary>
    private const int Ticks = 1800;

    private static readonly Serializer Codec = new();

    public static void Run()
    {
        ClientProgram.RegisterContent();
        var mechanics = new ResourceSettingsProvider(Content.Load<BaseMechanicsSettings>);
        using var validator = new BattleValidator(mechanics, IPAddress.Loopback, Port, static _ => { });
        using var client = new HttpClient();
        // ToList builds and serializes all requests here. Without it, the query would run again
        // inside each timed round.
        var requests = Enumerable.Range(0, Battles).Select(Request).ToList();
        for (var round = 0; round < 4; round++)
        {
            var started = Stopwatch.GetTimestamp();
            // A battle counts as decided if the answer names a winner.
            var decided = requests.Count(request => Ask(client, validator.Url, request).winner != CreepOwner.UndefinedCreepOwner);
            // At 30 ms each, for example, the report says 2000 battles a minute.
            var each = Stopwatch.GetElapsedTime(started) / Battles;
            Console.WriteLine(
                $"{TimeSpan.FromMinutes(1) / each:0} battles a minute, {each.TotalMilliseconds:0.0} ms each; "
                + $"{decided} of {Battles} decided");
        }
    }

    private static SimulateBattleOutcomeResponse Ask(HttpClient client, string url, byte[] request)
    {
        using var answer = client.PostAsync(url, new ByteArrayContent(request)).Result;
        return Codec.Deserialize<SimulateBattleOutcomeResponse>(answer.Content.ReadAsByteArrayAsync().Result);
    }

    private static byte[] Request(int number)
    {
        var request = new SimulateBattleOutcomeRequest
        {
            battleInfo = new BattleInfo { id = "bench" + number, leftPlayer = Bot(number), rightPlayer = Bot(number * 5 + 1) },
        };
        // The ticks carry only their time and no actions of players. 1800 of them in six minutes
        // means 0.2 s for each.
        request.ticks.AddRange(Enumerable.Range(0, Ticks).Select(i => new RemoteTick { time = i * Tick.LockStepTickSize }));
        return Codec.Serialize(request);
    }

    private static BattleParticipantInfo Bot(int number)
    {
        // The values come sorted, so the range drops the lowest one. The remainder maps any battle
        // number to one of the others.
        var decks = Enum.GetValues<MetaDeckType>()[1..];
        var bot = ClientSettingsProvider.PracticeSettings!.BuildOpponent(Level, 0, decks[number % decks.Length])!;
        bot.isBot = true;
        return bot;
    }
}
