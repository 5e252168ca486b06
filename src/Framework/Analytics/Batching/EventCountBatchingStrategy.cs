using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Sends when so many events have gathered.</summary>
public sealed class EventCountBatchingStrategy(int batchEventCount) : BatchingStrategy
{
    private int eventCount;

    public override bool ShouldFlush => eventCount >= batchEventCount;

    public override void OnEventBatched(Event batched) => eventCount++;

    public override void OnFlush() => eventCount = 0;
}
