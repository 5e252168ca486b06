using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Decides when the events that have gathered are sent.</summary>
public abstract class BatchingStrategy
{
    public abstract bool ShouldFlush { get; }

    /// <summary>A batch has really been sent.</summary>
    public abstract void OnFlush();

    public virtual void OnEventBatched(Event batched)
    {
    }

    /// <summary>Another strategy takes its place.</summary>
    public virtual void Cleanup()
    {
    }
}
