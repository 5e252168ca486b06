namespace Gloamcraft.Battle;

/// <summary>
/// The clock of a battle. It runs with the frames, only while there are ticks, and says which ones are due; the local
/// player's deeds leave through it.
/// </summary>
public class Timeline : IPlayerActionScheduler
{
    public readonly TickProvider TickProvider;
    public readonly SpellScheduler SpellScheduler;
    public readonly InteractionScheduler InteractionScheduler;

    /// <summary>Once for each time that the battle had to wait for ticks.</summary>
    public readonly NDelegate Lagged = new();

    protected float currentTime;

    private bool hasEnded;

    public Timeline(TickProvider tickProvider)
    {
        SpellScheduler = new SpellScheduler(tickProvider);
        InteractionScheduler = new InteractionScheduler(tickProvider);
        TickProvider = tickProvider;
        tickProvider.Timeline = this;
    }

    /// <summary>In seconds.</summary>
    public float CurrentTime => currentTime;

    public bool IsLagging { get; set; }
    public bool HasTicksToProvide => TickProvider.HasTicks(currentTime);
    public virtual float TimeScale => 1;

    public Tick ProvideTick() => TickProvider.ProvideTick();

    public virtual void ScheduleAction(RemoteAction action) => SpellScheduler.ScheduleSpell(action);

    public virtual void ScheduleInteraction(Interaction interaction) => InteractionScheduler.ScheduleInteraction(interaction);

    /// <summary>Called once a frame, with the simulation's current tick or none before the first.</summary>
    public virtual void ApplyTime(float deltaTime, Tick? currentTick)
    {
        if (currentTick != null)
            CheckAndTrackLags();
        if (!TickProvider.HasQueuedTicks || !TickProvider.IsReadyToStartTicking)
            return;
        // Too far behind, as after a reconnect: all that is due then runs in this frame.
        if (TickProvider.BufferedSeconds > TickProvider.MaximumBufferSizeInSeconds)
            currentTime = TickProvider.LastReceivedTick / 1000f - TickProvider.DesiredBufferSizeInSeconds;
        else
            currentTime += TimeScale * deltaTime;
    }

    public virtual void OnBattleEnded(CreepOwner winner) => hasEnded = true;

    public virtual void SpeedUp(int speed)
    {
    }

    /// <summary>Only a server can keep a battle waiting, and only as long as it goes on.</summary>
    private void CheckAndTrackLags()
    {
        var isLagging = !hasEnded && TickProvider.BattleData.GameType.IsOnline() && !TickProvider.HasQueuedTicks;
        if (isLagging && !IsLagging)
            Lagged.Dispatch();
        IsLagging = isLagging;
    }
}

/// <summary>Feeds its own authority: what the player does goes straight into the next ticks.</summary>
public sealed class OfflineTimeline(OfflineTickProvider provider) : Timeline(provider)
{
    public override void ScheduleAction(RemoteAction action) => provider.ScheduleAction(action);

    public override void ApplyTime(float deltaTime, Tick? currentTick)
    {
        base.ApplyTime(deltaTime, currentTick);
        provider.ApplyTime(deltaTime);
    }

    public override void OnBattleEnded(CreepOwner winner)
    {
        base.OnBattleEnded(winner);
        provider.IsLastTick = true;
    }
}

/// <summary>Everything is there already, so this clock just runs.</summary>
public sealed class ReplayTimeline(TickProvider provider) : Timeline(provider)
{
    public override void ApplyTime(float deltaTime, Tick? currentTick) => currentTime += deltaTime;
}
