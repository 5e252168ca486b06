namespace Gloamcraft.Framework;

/// <summary>Sends when the last batch is so many seconds old.</summary>
public sealed class ScheduledBatchingStrategy(float flushIntervalSeconds) : BatchingStrategy
{
    private DateTime timeOfLastFlush = NTime.UtcNow;

    public override bool ShouldFlush => (NTime.UtcNow - timeOfLastFlush).TotalSeconds >= flushIntervalSeconds;

    public override void OnFlush() => timeOfLastFlush = NTime.UtcNow;
}
