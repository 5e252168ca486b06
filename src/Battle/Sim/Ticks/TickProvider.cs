using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>
/// Receives the lock-step ticks of a battle, splits each into four simulation ticks and queues them until they are due.
/// </summary>
public abstract class TickProvider
{
    public readonly BattleInitializationData BattleData;
    private readonly Queue<Tick> queue = new();

    /// <summary>Queues and acknowledges the ticks that had been received before the battle was created.</summary>
    protected TickProvider(BattleInitializationData battleData)
    {
        BattleData = battleData;
        QueueUpTicks(battleData.RemoteTicks);
    }

    /// <summary>The time of the last accepted lock-step tick. The first tick has time 0.</summary>
    public long LastReceivedTick { get; private set; } = -Tick.LockStepTickSize;

    public Tick? LastProvidedTick { get; private set; }

    /// <summary>True when the server has ended the battle. All queued ticks then run without waiting for more.</summary>
    public bool ExecuteAll { get; protected set; }

    /// <summary>The number of accepted lock-step ticks.</summary>
    public int TotalTicksReceived { get; set; }

    /// <summary>The timeline that uses this provider.</summary>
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

    /// <summary>Reports up to which time this peer has received all ticks.</summary>
    public abstract void AckTick(long tickTime);

    /// <summary>
    /// Accepts ticks that directly follow the last accepted one. Duplicates, late ticks and ticks after a gap are dropped,
    /// and the acknowledgement tells the server where to continue.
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

/// <summary>Provides the ticks of a recorded battle. The battle stops at a gap in the recording.</summary>
public sealed class ReplayTickProvider(BattleInitializationData battleData) : TickProvider(battleData)
{
    public override void Stop()
    {
    }

    public override void AckTick(long tickTime)
    {
    }
}
