using System.Diagnostics;
using System.Linq;
using System.Runtime.CompilerServices;

namespace Gloamcraft.Framework;

/// <summary>
/// A callback with the stack trace of the code that has registered it. An exception is reported with this stack trace, and
/// doesn't affect other callbacks.
/// </summary>
internal sealed class GuardedCallback<T>(T callback, StackFrame[] externalStackTrace) where T : Delegate
{
    public T Callback => callback;

    /// <summary>
    /// Must be called directly by the method that receives the callback, because the stack trace begins at the caller of that
    /// method.
    /// </summary>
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

/// <summary>
/// A list of callbacks in the order of their subscription. Changes during a dispatch take effect at the next one.
/// </summary>
internal sealed class SubscriberList<T> where T : Delegate
{
    private readonly object gate = new();
    private volatile GuardedCallback<T>[] subscribers = [];

    public bool IsEmpty => subscribers.Length == 0;

    /// <summary>A callback that is already in the list moves to the end.</summary>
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
