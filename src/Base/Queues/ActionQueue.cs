using System.Runtime.CompilerServices;

namespace Gloamcraft.Base;

/// <summary>Stores actions from any thread. One thread runs them in batches.</summary>
public class ActionQueue
{
    private readonly ConcurrentQueue<Action> queue = new();

    public int Count => queue.Count;

    /// <summary>
    /// Adds an action. With <paramref name="wrap"/>, it stores three stack frames for error reports, beginning
    /// <paramref name="skipFrames"/> above the caller.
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

    /// <summary>Runs the actions that are in the queue now. Actions that are added meanwhile wait for the next call.</summary>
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
