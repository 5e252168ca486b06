using System.Diagnostics;
using System.Linq;
using System.Runtime.CompilerServices;

namespace Gloamcraft.Framework;

/// <summary>
/// A callback with the stack of whoever handed it over. Its errors are reported with that stack and stop nobody else.
/// </summary>
internal sealed class GuardedCallback<T>(T callback, StackFrame[] externalStackTrace) where T : Delegate
{
    public T Callback => callback;

    /// <summary>Call it directly in the operation that takes the callback, whose caller's stack is kept.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static GuardedCallback<T> Capture(T callback) => new(callback, StackTraceUtil.GetCurrentExecutionStackTrace(1, 3));

    public void Invoke(Action<T> call, NLogger logger, string message)
    {
        try
        {
            call(callback);
        }
        catch (Exception error)
        {
            logger.FatalError(message, error, null, externalStackTrace);
        }
    }
}

/// <summary>Callbacks in order of subscription. What changes during a dispatch counts from the next one on.</summary>
internal sealed class SubscriberList<T> where T : Delegate
{
    private readonly object gate = new();
    private volatile GuardedCallback<T>[] subscribers = [];

    public bool IsEmpty => subscribers.Length == 0;

    /// <summary>A callback that is there already moves to the end.</summary>
    public void Add(GuardedCallback<T> added)
    {
        lock (gate)
            subscribers = [.. Without(added.Callback), added];
    }

    public bool Contains(T callback) => subscribers.Any(known => known.Callback == callback);

    public void Remove(T? callback)
    {
        lock (gate)
            subscribers = [.. Without(callback)];
    }

    public void Dispatch(Action<T> call, NLogger logger, string message)
    {
        foreach (var subscriber in subscribers)
            subscriber.Invoke(call, logger, message);
    }

    private IEnumerable<GuardedCallback<T>> Without(T? callback) => subscribers.Where(known => known.Callback != callback);
}
