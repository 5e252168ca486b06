namespace Gloamcraft.Server;

// Continues a battle after a restart of the server.
internal sealed partial class OnlineBattle
{
    /// <summary>Restores a battle. It continues when its players are back.</summary>
    public OnlineBattle(GameServer server, UnfinishedBattle former, long now)
        : this(server, former.Info, former.Left, former.Right, now)
    {
        foreach (var tick in former.Ticks)
        {
            Add(tick);
            surrendered = tick.userSurrendered;
            foreach (var participant in new[] { Left, Right })
                participant.RestoreActions(tick);
        }
        WrittenTicks = ticks.Count;
        // The journal does not say who had loaded the battle.
        Left.HasLoaded = Right.HasLoaded = true;
    }

    /// <summary>The number of ticks that are stored in the journal.</summary>
    public int WrittenTicks { get; set; }

    public List<RemoteTick> TicksToWrite()
    {
        lock (this)
            return ticks.GetRange(WrittenTicks, ticks.Count - WrittenTicks);
    }
}
