namespace Gloamcraft.Framework;

/// <summary>Sends the events when the given number of seconds has passed since the last batch.</summary>
public sealed class ScheduledBatchingStrategy(float flushIntervalSeconds) : BatchingStrategy
{
    private DateTime timeOfLastFlush = NTime.UtcNow;

    public override bool ShouldFlush => (NTime.UtcNow - timeOfLastFlush).TotalSeconds >= flushIntervalSeconds;

    public override void OnFlush() => timeOfLastFlush = NTime.UtcNow;
}
