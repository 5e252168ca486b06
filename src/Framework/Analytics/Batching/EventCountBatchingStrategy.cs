using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Sends the events when the given number has been collected.</summary>
public sealed class EventCountBatchingStrategy(int batchEventCount) : BatchingStrategy
{
    private int eventCount;

    public override bool ShouldFlush => eventCount >= batchEventCount;

    public override void OnEventBatched(Event batched) => eventCount++;

    public override void OnFlush() => eventCount = 0;
}
