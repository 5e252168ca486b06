using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Decides when the collected events are sent.</summary>
public abstract class BatchingStrategy
{
    public abstract bool ShouldFlush { get; }

    /// <summary>Called after a batch was sent.</summary>
    public abstract void OnFlush();

    public virtual void OnEventBatched(Event batched)
    {
    }

    /// <summary>Called when another strategy replaces this one.</summary>
    public virtual void Cleanup()
    {
    }
}
