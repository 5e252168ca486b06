using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Sends the events as soon as one of several strategies asks for it.</summary>
public class CompositeBatchingStrategy(params BatchingStrategy[] strategies) : BatchingStrategy
{
    public override bool ShouldFlush => Array.Exists(strategies, static strategy => strategy.ShouldFlush);

    public override void OnEventBatched(Event batched)
    {
        foreach (var strategy in strategies)
            strategy.OnEventBatched(batched);
    }

    public override void OnFlush() => Array.ForEach(strategies, static strategy => strategy.OnFlush());

    public override void Cleanup() => Array.ForEach(strategies, static strategy => strategy.Cleanup());
}
