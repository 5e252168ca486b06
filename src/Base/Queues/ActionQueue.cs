using System.Runtime.CompilerServices;

namespace Gloamcraft.Base;

/// <summary>Any thread queues actions, one thread runs them in batches.</summary>
public class ActionQueue
{
    private readonly ConcurrentQueue<Action> queue = new();

    public int Count => queue.Count;

    /// <summary>
    /// Wrapped, the action carries three frames of the stack from <paramref name="skipFrames"/> above the caller.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public void Add(Action action, bool wrap = false, int skipFrames = 0)
    {
        if (wrap)
            action = action.WrapWithExternalStackTrace(skipFrames + 1, 3);
        queue.Add(action);
    }

    public Action? Remove() => queue.Remove();

    public void Clear() => queue.Clear();

    public Action[] ToArrayAndClear() => queue.ToArrayAndClear();

    /// <summary>Runs what is queued now; what the actions queue meanwhile waits for the next call.</summary>
    public virtual void ExecuteQueued(bool clearQueue)
    {
        foreach (var action in clearQueue ? queue.ToArrayAndClear() : queue.ToArray())
        {
            try
            {
                action();
            }
            catch (Exception e)
            {
                NLog.FatalError("Exception in executin actiong from action queue.", e);
            }
        }
    }
}
