using System.Threading;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Writes the new ticks of all battles to the journal once a second, on a separate thread. If the server is killed, at most the
/// last second is lost.
/// </summary>
internal sealed class JournalWriter : IDisposable
{
    private const int Period = 1000;

    private readonly GameServer server;
    private readonly BattleJournal journal;
    private readonly IEnumerable<OnlineBattle> battles;
    private readonly ManualResetEventSlim isDisposed = new(false, spinCount: 0);
    private readonly Thread thread;

    public JournalWriter(GameServer server, BattleJournal journal, IEnumerable<OnlineBattle> battles)
    {
        this.server = server;
        this.journal = journal;
        this.battles = battles;
        thread = new Thread(Run) { IsBackground = true, Name = "Journal" };
        thread.Start();
    }

    /// <summary>Writes the remaining ticks.</summary>
    public void Dispose()
    {
        isDisposed.Set();
        thread.Join();
    }

    private void Run()
    {
        bool isLast;
        do
        {
            isLast = isDisposed.Wait(Period);
            server.Guard("saving running battles", Write);
        }
        while (!isLast);
    }

    private void Write()
    {
        var news = new List<(OnlineBattle Battle, int Count, byte[] Ticks)>();
        foreach (var battle in battles)
        {
            var ticks = new TickFinishedBroadcast();
            ticks.ticks.AddRange(battle.TicksToWrite());
            if (ticks.ticks.Count > 0)
                news.Add((battle, ticks.ticks.Count, server.Codec.Serialize(ticks)));
        }
        if (news.Count == 0)
            return;
        server.World.Transact(transaction =>
        {
            foreach (var (battle, _, ticks) in news)
                journal.Continue(transaction, battle.Info.id!, battle.WrittenTicks, ticks);
        });
        foreach (var (battle, count, _) in news)
            battle.WrittenTicks += count;
    }
}
