namespace Gloamcraft.Battle;

/// <summary>Generates the ticks of a battle without a server, one lock-step tick per 0.2 seconds of frame time.</summary>
public sealed class OfflineTickProvider(BattleInitializationData battleData) : TickProvider(battleData)
{
    private const float TickDelayGeneration = 0.2f;

    /// <summary>The tick to which new actions are added.</summary>
    private RemoteTick activeTick = new() { time = 0, tickSize = Tick.LockStepTickSize };

    /// <summary>Actions that are due in a later tick.</summary>
    private readonly List<RemoteAction> remoteActions = new();

    private readonly List<RemoteTick> remoteTicks = new();
    private float sumDelta;

    /// <summary>True when the battle has ended and no more ticks are generated.</summary>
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

    /// <summary>Completes the active tick and starts the next one with the actions that are due in it.</summary>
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
