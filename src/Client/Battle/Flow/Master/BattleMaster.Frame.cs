using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// A frame of a battle: the clock, the ticks that have fallen due, the views.
public sealed partial class BattleMaster
{
    /// <summary>Two seconds. With more in one frame the battle catches up after a break of the line.</summary>
    private const int MostTicksToWatch = 40;

    /// <summary>What came and went while the battle caught up gets no view.</summary>
    private bool shouldCleanupScheduler;

    private bool serializationFailed;

    public void Tick(float nonDeterministicDt)
    {
        if (Simulator is not { } simulator || Timeline is not { } timeline)
            return;
        HasTicks = false;
        if (!IsPaused)
            TickRealSimulator(simulator, timeline, nonDeterministicDt);
        // Asked again, since a tick may have paused the battle.
        if (!IsPaused && !simulator.BattleHasEnded && timeline.TickProvider.LastProvidedTick is { } last)
            Interpolation = Interpolate(timeline.CurrentTime, last.Time);
        if (shouldCleanupScheduler)
            scheduler!.FastForward();
        shouldCleanupScheduler = false;
        ViewController?.UpdateView(scheduler!);
        if (ServerDeclaredWinner != CreepOwner.UndefinedCreepOwner && !timeline.TickProvider.HasQueuedTicks
            && !simulator.BattleHasEnded)
        {
            simulator.Controller.KillWizard(CreepOwnerUtil.GetOpposite(ServerDeclaredWinner));
        }
    }

    /// <summary>Beyond the newest tick the views slow down rather than run away.</summary>
    private static float Interpolate(float clockSeconds, long tickMilliseconds)
    {
        var part = (clockSeconds - tickMilliseconds * 0.001f) / (float)Battle.Tick.TickDuration;
        return part >= 1 ? MathF.Sqrt(part) : part;
    }

    private void TickRealSimulator(BattleSimulator simulator, Timeline timeline, float frameTime)
    {
        timeline.ApplyTime(frameTime, simulator.CurrentTick);
        var before = simulator.NumberOfTicksDone;
        while (timeline.HasTicksToProvide && !simulator.BattleHasEnded)
        {
            ViewController?.SaveInterpolatedValues();
            HasTicks = true;
            var tick = timeline.ProvideTick();
            simulator.Tick(tick);
            tick.ApplyInteractions(simulator);
            IsOutOfSync = !tick.CurrentStateConsistent;
            RunOutOfSyncCheckIfNeeded(simulator);
        }
        shouldCleanupScheduler |= simulator.NumberOfTicksDone - before > MostTicksToWatch;
    }

    /// <summary>Only where a second peer computes the same battle right now.</summary>
    private void RunOutOfSyncCheckIfNeeded(BattleSimulator simulator)
    {
        if (IsRehearsal || simulator.IsSpectating || simulator.OpponentPlayer is AIWizardPlayer || simulator.ReconnectMode
            || serializationFailed
            || simulator.NumberOfTicksDone % BattleLogicSerialization.NuberOfTicksToSkipWhenCheckingForOutOfSync != 0)
        {
            return;
        }
        try
        {
            Serializator!.Tick();
        }
        catch (Exception error)
        {
            serializationFailed = true;
            NLog.FatalError("Exception during battle logic serialization.", error);
        }
    }
}
