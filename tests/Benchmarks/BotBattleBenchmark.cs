using System.Diagnostics;
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Game;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Measures how long whole battles between bots take on one core, and how much of that is spent on hashing the state.
/// </summary>
internal static class BotBattleBenchmark
{
    private const int Rounds = 10;

    /// <summary>How often clients hash the state.</summary>
    private const int TicksBetweenHashes = 20;

    public static void Run()
    {
        ClientProgram.RegisterContent();
        var decks = Enum.GetValues<MetaDeckType>().Skip(1).Select(type => new BotSide(type, 8, null)).ToList();
        for (var round = 0; round < 5; round++)
            Measure(decks);
    }

    private static void Measure(List<BotSide> decks)
    {
        long ticks = 0, allocated = GC.GetAllocatedBytesForCurrentThread(), hashing = 0, hashes = 0;
        var hash = new HashCodeStreamWriterZl();
        var started = Stopwatch.GetTimestamp();
        for (var i = 0; i < Rounds * decks.Count; i++)
        {
            ticks += BotBattle.Run("bench" + i, decks[i % decks.Count], decks[(i * 5 + 1) % decks.Count], battle =>
            {
                if (battle.NumberOfTicksDone % TicksBetweenHashes != 0)
                    return;
                var before = Stopwatch.GetTimestamp();
                hash.Reset();
                hash.Write(battle.Controller);
                hashing += Stopwatch.GetTimestamp() - before;
                hashes++;
            }).Ticks;
        }
        double battles = Rounds * decks.Count;
        var time = Stopwatch.GetElapsedTime(started);
        var hashTime = Stopwatch.GetElapsedTime(0, hashing);
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Console.WriteLine(
            $"a battle of {ticks / battles * Tick.DiscreteTickSize / 1000:0} s: "
            + $"{(time - hashTime).TotalMilliseconds / battles:0.00} ms, "
            + $"{(time - hashTime).TotalMicroseconds / ticks:0.00} microseconds a tick, "
            + $"{allocated / battles / 1024:0} KB; a hash {hashTime.TotalMicroseconds / hashes:0.0} microseconds");
    }
}
