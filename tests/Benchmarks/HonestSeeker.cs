using System.Diagnostics;
using System.Threading;
using Gloamcraft.Protocol;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>A normal player who searches for a battle, surrenders as soon as it runs, and searches again.</summary>
internal sealed class HonestSeeker
{
    private readonly Thread thread;
    private readonly Stopwatch search = new();
    private readonly Func<bool> isOver;
    private readonly string name, address;
    private TimeSpan longest;

    public HonestSeeker(string name, string address, Func<bool> isOver)
    {
        (this.name, this.address, this.isOver) = (name, address, isOver);
        thread = new Thread(Run, 256 << 10) { IsBackground = true };
        thread.Start();
    }

    public int Battles { get; private set; }

    /// <summary>The longest time from the search to the first tick, including a search that is still in progress.</summary>
    public TimeSpan LongestSearch
    {
        get
        {
            lock (search)
                return search.Elapsed > longest ? search.Elapsed : longest;
        }
    }

    public string Trouble { get; private set; } = "";

    private void Run()
    {
        while (!isOver())
        {
            try
            {
                Play();
            }
            catch (Exception error) when (!isOver())
            {
                Trouble = error.Message;
            }
            catch (Exception)
            {
                // The server has been stopped.
            }
            Thread.Sleep(500);
        }
    }

    private void Play()
    {
        using var player = new TestBattler(
            ServerProcess.WorldPort, ServerProcess.BattlePort, ServerProcess.BattlePort, name, false, address);
        // The last battle has not been judged yet.
        while (!isOver() && player.Seek() != BattleStatus.WaitingForBattle)
            Thread.Sleep(200);
        lock (search)
            search.Restart();
        player.Enter();
        player.Follow();
        lock (search)
        {
            longest = LongestSearch;
            search.Reset();
        }
        Battles++;
        player.Surrender();
        player.Follow();
        player.Follow();
        player.Finish(player.Side == CreepOwner.LeftPlayer ? CreepOwner.RightPlayer : CreepOwner.LeftPlayer);
    }
}
