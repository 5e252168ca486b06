using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// Sends the events when the given number of bytes has been collected. It encodes each event to measure its size.
/// </summary>
public sealed class SerializedSizeBatchingStrategy(int batchSizeBytes) : BatchingStrategy
{
    private static readonly SerializationStrategyAnalytics Codec = new();

    private int currentBatchSize;

    public override bool ShouldFlush => currentBatchSize >= batchSizeBytes;

    public override void OnEventBatched(Event batched) => currentBatchSize += Codec.Serialize(batched).Length;

    public override void OnFlush() => currentBatchSize = 0;
}
