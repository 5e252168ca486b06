using System.Runtime.CompilerServices;

namespace Gloamcraft.Base;

/// <summary>Any thread queues actions, one thread runs them in batches.</summary>
public class ActionQueue
{
    private readonly ConcurrentQueue<Action> queue = new();

    public int Count
    {
        get
        {
            lock (queue)
                return queue.Count;
        }
    }

    /// <summary>Wrapped, the action carries three frames of the stack from <paramref name="skipFrames"/> above the caller.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public void Add(Action action, bool wrap = false, int skipFrames = 0)
    {
        if (wrap)
            action = action.WrapWithExternalStackTrace(skipFrames + 1, 3);
        lock (queue)
            queue.Add(action);
    }

    public Action? Remove()
    {
        lock (queue)
            return queue.Remove();
    }

    public void Clear()
    {
        lock (queue)
            queue.Clear();
    }

    public Action[] ToArrayAndClear()
    {
        lock (queue)
            return queue.ToArrayAndClear();
    }

    /// <summary>Runs what is queued now, outside the lock; what the actions queue waits for the next call.</summary>
    public virtual void ExecuteQueued(bool clearQueue)
    {
        Action[] batch;
        lock (queue)
        {
            if (queue.Count < 1)
                return;
            batch = clearQueue ? queue.ToArrayAndClear() : queue.ToArray();
        }
        foreach (var action in batch)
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
