using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>
/// Stands between the authority that makes a battle's lock-step ticks and the simulation: turns each into four ticks and
/// keeps them until they are due.
/// </summary>
public abstract class TickProvider
{
    public readonly BattleInitializationData BattleData;
    private readonly Queue<Tick> queue = new();

    /// <summary>Ticks that were there before the battle was built are queued at once, and acknowledged.</summary>
    protected TickProvider(BattleInitializationData battleData)
    {
        BattleData = battleData;
        QueueUpTicks(battleData.RemoteTicks);
    }

    /// <summary>The time of the last lock-step tick that was accepted. The first one has time 0.</summary>
    public long LastReceivedTick { get; private set; } = -Tick.LockStepTickSize;

    public Tick? LastProvidedTick { get; private set; }

    /// <summary>The authority has ended the battle: what is queued runs, however little it is.</summary>
    public bool ExecuteAll { get; protected set; }

    /// <summary>Lock-step ticks that were accepted.</summary>
    public int TotalTicksReceived { get; set; }

    /// <summary>Set by the timeline that this provider feeds.</summary>
    protected internal Timeline? Timeline { get; internal set; }

    public long ExpectedTick => LastReceivedTick + Tick.LockStepTickSize;
    public bool HasQueuedTicks => queue.Count > 0;
    public int QueuedTicks => queue.Count;
    public float BufferedSeconds => queue.Count * (float)Tick.TickDuration;

    public virtual float DesiredBufferSizeInSeconds => 0;
    public virtual float MaximumBufferSizeInSeconds => 1000;
    public virtual bool IsReadyToStartTicking => true;

    /// <summary>Whether a tick is due.</summary>
    public virtual bool HasTicks(float currentTime) =>
        queue.TryPeek(out var next) && IsReadyToStartTicking && next.Time <= currentTime * 1000;

    public abstract void Stop();

    /// <summary>Tells the authority up to which time this peer has its ticks.</summary>
    public abstract void AckTick(long tickTime);

    /// <summary>
    /// Takes the ticks that follow the last accepted one without a gap. Repeated, late and early ones are dropped: the
    /// acknowledgement tells the authority where to go on.
    /// </summary>
    public void QueueUpTicks(List<RemoteTick>? ticks)
    {
        if (ticks is not { Count: > 0 })
            return;
        for (var i = 0; i < ticks.Count; i++)
        {
            if (ticks[i].time != ExpectedTick)
                continue;
            LastReceivedTick = ticks[i].time;
            TotalTicksReceived++;
            queue.Enqueue(Tick.LockStepTick(ticks[i]));
            for (var step = 1; step < Tick.DiscreteTicksInLockStepTick; step++)
                queue.Enqueue(Tick.FillerTick(ticks[i], step));
        }
        AckTick(LastReceivedTick);
    }

    public virtual void OnTickReceived(int handlerCode, object message)
    {
        var broadcast = (TickFinishedBroadcast)message;
        Timeline?.SpellScheduler.ProcessActions(broadcast);
        Timeline?.InteractionScheduler.ProcessInteractions(broadcast);
        QueueUpTicks(broadcast.ticks);
    }

    public virtual Tick Peek() => queue.Peek();

    public virtual Tick ProvideTick() => LastProvidedTick = queue.Dequeue();
}

/// <summary>Serves a recorded battle. Where the recording has a gap, the battle stands still.</summary>
public sealed class ReplayTickProvider(BattleInitializationData battleData) : TickProvider(battleData)
{
    public override void Stop()
    {
    }

    public override void AckTick(long tickTime)
    {
    }
}
