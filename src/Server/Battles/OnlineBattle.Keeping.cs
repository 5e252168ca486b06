namespace Gloamcraft.Server;

// How a battle outlives its server.
internal sealed partial class OnlineBattle
{
    /// <summary>Waits until its players are back, and then goes on.</summary>
    public OnlineBattle(GameServer server, UnfinishedBattle former, long now)
        : this(server, former.Info, former.Left, former.Right, now)
    {
        foreach (var tick in former.Ticks)
        {
            Add(tick);
            surrendered = tick.userSurrendered;
            foreach (var seat in new[] { Left, Right })
                seat.TakeBack(tick);
        }
        WrittenTicks = ticks.Count;
    }

    /// <summary>How many of the ticks stand in the journal.</summary>
    public int WrittenTicks { get; set; }

    public List<RemoteTick> TicksToWrite()
    {
        lock (this)
            return ticks.GetRange(WrittenTicks, ticks.Count - WrittenTicks);
    }
}
