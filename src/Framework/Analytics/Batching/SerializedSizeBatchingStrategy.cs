using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Sends when so many bytes have gathered. It encodes each event only to measure it.</summary>
public sealed class SerializedSizeBatchingStrategy(int batchSizeBytes) : BatchingStrategy
{
    private static readonly SerializationStrategyAnalytics Codec = new();

    private int currentBatchSize;

    public override bool ShouldFlush => currentBatchSize >= batchSizeBytes;

    public override void OnEventBatched(Event batched) => currentBatchSize += Codec.Serialize(batched).Length;

    public override void OnFlush() => currentBatchSize = 0;
}
