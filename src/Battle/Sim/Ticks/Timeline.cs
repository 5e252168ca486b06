namespace Gloamcraft.Battle;

/// <summary>
/// The clock of a battle. It advances with each frame while ticks are available and determines which ticks are due. It also
/// forwards the local player's actions.
/// </summary>
public class Timeline : IPlayerActionScheduler
{
    public readonly TickProvider TickProvider;
    public readonly SpellScheduler SpellScheduler;
    public readonly InteractionScheduler InteractionScheduler;

    /// <summary>Raised each time the battle starts to wait for ticks.</summary>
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

    /// <summary>Called once per frame. <paramref name="currentTick"/> is null before the first tick.</summary>
    public virtual void ApplyTime(float deltaTime, Tick? currentTick)
    {
        if (currentTick != null)
            CheckAndTrackLags();
        if (!TickProvider.HasQueuedTicks || !TickProvider.IsReadyToStartTicking)
            return;
        // If the battle is too far behind, for example after a reconnect, all ticks that are due run in this frame.
        if (TickProvider.BufferedSeconds > TickProvider.MaximumBufferSizeInSeconds)
            currentTime = TickProvider.LastReceivedTick / 1000f - TickProvider.DesiredBufferSizeInSeconds;
        else
            currentTime += TimeScale * deltaTime;
    }

    public virtual void OnBattleEnded(CreepOwner winner) => hasEnded = true;

    public virtual void SpeedUp(int speed)
    {
    }

    /// <summary>A battle can only lag if it is played online and has not ended.</summary>
    private void CheckAndTrackLags()
    {
        var isLagging = !hasEnded && TickProvider.BattleData.GameType.IsOnline() && !TickProvider.HasQueuedTicks;
        if (isLagging && !IsLagging)
            Lagged.Dispatch();
        IsLagging = isLagging;
    }
}

/// <summary>The timeline of an offline battle. Player actions go directly into the next generated tick.</summary>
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

/// <summary>The timeline of a replay. All ticks are available from the start, so it never waits.</summary>
public sealed class ReplayTimeline(TickProvider provider) : Timeline(provider)
{
    public override void ApplyTime(float deltaTime, Tick? currentTick) => currentTime += deltaTime;
}
