using System.Diagnostics;
using System.Linq;
using System.Threading;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// A normal player who plays one match after the other, and reconnects once in each. When two such players meet, the right one
/// surrenders as soon as the battle is long enough to pay the winner.
/// </summary>
internal sealed class MatchPlayer
{
    /// <summary>
    /// The ticks after which the right player surrenders, and after which the left one no longer waits for that.
    /// </summary>
    private const int PaidTicks = 102, MostTicks = 125;

    /// <summary>The ticks after which the connection breaks.</summary>
    private const int TicksUntilBreak = 40;

    private readonly Thread thread;
    private readonly Stopwatch search = new();
    private readonly Func<bool> isOver;
    private readonly string name, address;
    private TimeSpan longest;
    private int? formerWins;

    public MatchPlayer(string name, string address, Func<bool> isOver)
    {
        this.name = name;
        this.address = address;
        this.isOver = isOver;
        thread = new Thread(Run, 256 << 10) { IsBackground = true };
        thread.Start();
    }

    /// <summary>The victories that the server has paid.</summary>
    public int PaidBattles { get; private set; }

    /// <summary>The battles that an opponent has ended before they could be paid.</summary>
    public int SpoiledBattles { get; private set; }

    /// <summary>The longest time from the search to the first tick, including a search that is still in progress.</summary>
    public TimeSpan LongestSearch
    {
        get
        {
            lock (search)
                return search.Elapsed > longest ? search.Elapsed : longest;
        }
    }

    private void Run()
    {
        while (!isOver())
        {
            try
            {
                Play();
            }
            catch (Exception error)
            {
                if (!isOver())
                    Console.WriteLine($"{name}: {error.Message}");
            }
            Thread.Sleep(500);
        }
    }

    private void Play()
    {
        using var player = new TestBattler(
            ServerProcess.WorldPort, ServerProcess.BattlePort, ServerProcess.BattlePort, name, false, address);
        var wins = player.Profile.userStats!.battlesWon;
        PaidBattles += wins - (formerWins ?? wins);
        formerWins = wins;
        // The last battle has not been judged yet.
        if (player.Seek() != BattleStatus.WaitingForBattle)
            return;
        lock (search)
            search.Restart();
        player.Enter();
        player.Follow();
        lock (search)
        {
            longest = LongestSearch;
            search.Reset();
        }
        var loser = PlayToTheEnd(player);
        if (loser != player.Side && player.Ticks.Count < PaidTicks)
            SpoiledBattles++;
        player.Finish(CreepOwnerUtil.GetOpposite(loser));
    }

    /// <summary>Returns who has surrendered.</summary>
    private static CreepOwner PlayToTheEnd(TestBattler player)
    {
        var patience = player.Side == CreepOwner.RightPlayer || player.Info.rightPlayer!.isBot ? PaidTicks : MostTicks;
        var hasReturned = false;
        while (player.Ticks.All(tick => tick.userSurrendered == CreepOwner.UndefinedCreepOwner))
        {
            if (player.Ticks.Count >= TicksUntilBreak && !hasReturned)
            {
                hasReturned = true;
                player.Enter();
            }
            if (player.Ticks.Count >= patience)
                player.Surrender();
            player.Follow();
        }
        return player.Ticks.First(tick => tick.userSurrendered != CreepOwner.UndefinedCreepOwner).userSurrendered;
    }
}
