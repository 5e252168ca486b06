namespace Gloamcraft.Battle;

/// <summary>The authority of a battle without a server: makes a lock-step tick for every 0.2 seconds of frame time.</summary>
public sealed class OfflineTickProvider(BattleInitializationData battleData) : TickProvider(battleData)
{
    private const float TickDelayGeneration = 0.2f;

    /// <summary>The tick that is being filled.</summary>
    private RemoteTick activeTick = new() { time = 0, tickSize = Tick.LockStepTickSize };

    /// <summary>Due in a later tick than the active one.</summary>
    private readonly List<RemoteAction> remoteActions = new();

    private readonly List<RemoteTick> remoteTicks = new();
    private float sumDelta;

    /// <summary>The battle has ended; no more ticks are made.</summary>
    public bool IsLastTick { get; set; }

    public void ScheduleAction(RemoteAction action) =>
        (action.notBeforeTick > activeTick.time ? remoteActions : activeTick.actions).Add(action);

    public void ApplyTime(float deltaTime)
    {
        if (IsLastTick)
            return;
        sumDelta += deltaTime;
        while (sumDelta >= TickDelayGeneration)
        {
            sumDelta -= TickDelayGeneration;
            ProcessTick();
        }
    }

    public void ProcessTick()
    {
        remoteTicks.Clear();
        remoteTicks.Add(NextTick());
        QueueUpTicks(remoteTicks);
    }

    /// <summary>Finishes the active tick and begins the next, with the actions that are due in it.</summary>
    public RemoteTick NextTick()
    {
        var finished = activeTick;
        activeTick =
            new RemoteTick { time = finished.time + finished.tickSize, tickSize = finished.tickSize, isLastTick = IsLastTick };
        for (var i = 0; i < remoteActions.Count;)
        {
            if (remoteActions[i].notBeforeTick > activeTick.time)
            {
                i++;
                continue;
            }
            activeTick.actions.Add(remoteActions[i]);
            remoteActions.RemoveAt(i);
        }
        return finished;
    }

    public void BattleEnded() => IsLastTick = true;

    public override void Stop()
    {
    }

    public override void AckTick(long tickTime)
    {
    }
}
