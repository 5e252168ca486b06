/*
 * Keeps the handlers in one of two forms: a lone handler sits in a field, and a second, different
 * one moves both into a set. Derived classes pass in typed handlers as plain delegates and give
 * DispatchWith a small struct that casts each handler back and calls it. While a dispatch runs,
 * the stored handlers stay untouched and changes wait in a list, which the outermost dispatch
 * applies at its end.
 */
namespace Gloamcraft.Base;

/// <summary>
/// Stores the handlers of a multicast delegate, each at most once. Several handlers are stored in a pooled set. Changes during a
/// dispatch take effect when the outermost dispatch has ended. An exception in a handler is reported, and the other handlers
/// still run.
/// </summary>
public abstract class NDelegateBase
{
    private static readonly NLogger Logger = new("NDelegate");

    /// <summary>
    /// At most one of this field and the set below is non-null. Both are null when there is no
    /// handler.
    /// </summary>
    private Delegate? singleSubscriber;
    private HashSet<Delegate>? multipleSubscribers;
    private List<DelayedSubscriptionData>? delayedSubscriptionData;
    private bool dispatchingInProgress;

    /// <summary>Calls one kind of handler. Implementations are structs, so that arguments aren't boxed.</summary>
    protected interface IInvoker
    {
        void Invoke(Delegate handler);
    }

    internal void SubscribeHandler(Delegate? handler)
    {
        if (handler == null)
            return;
        if (dispatchingInProgress)
            Delay(new(true, handler));
        else if (singleSubscriber != null)
            AddToSingle(handler);
        else if (multipleSubscribers != null)
            multipleSubscribers.Add(handler);
        else
            singleSubscriber = handler;
    }

    /// <summary>
    /// Delegates are equal when target and method match, so a newly created delegate for the same
    /// method removes the stored one. An unknown handler changes nothing.
    /// </summary>
    internal void UnsubscribeHandler(Delegate? handler)
    {
        if (handler == null)
            return;
        if (dispatchingInProgress)
            Delay(new(false, handler));
        else if (singleSubscriber != null)
            singleSubscriber = singleSubscriber.Equals(handler) ? null : singleSubscriber;
        else if (multipleSubscribers != null)
            RemoveFromSet(multipleSubscribers, handler);
    }

    protected void DispatchWith<TInvoker>(TInvoker invoker)
        where TInvoker : struct, IInvoker
    {
        // A handler may dispatch the same delegate again. The inner call leaves the flag and the
        // waiting changes to the outer call, which may still be enumerating the set.
        var nested = dispatchingInProgress;
        dispatchingInProgress = true;
        if (multipleSubscribers != null)
        {
            foreach (var handler in multipleSubscribers)
                InvokeHandlerSafe(invoker, handler);
        }
        else if (singleSubscriber != null)
        {
            InvokeHandlerSafe(invoker, singleSubscriber);
        }
        if (nested)
            return;
        // The flag must be cleared first. Otherwise each replayed change would be appended to the
        // list that is being read, and the loop would never end.
        dispatchingInProgress = false;
        HandleDelayedSubscriptions();
    }

    private static void InvokeHandlerSafe<TInvoker>(TInvoker invoker, Delegate handler)
        where TInvoker : struct, IInvoker
    {
        try
        {
            invoker.Invoke(handler);
        }
        catch (Exception e)
        {
            Logger.FatalError("Exception caught while executing an NDelegate handler", e);
        }
    }

    private void AddToSingle(Delegate handler)
    {
        if (singleSubscriber!.Equals(handler))
            return;
        multipleSubscribers = TemporaryHashSets.Fetch<Delegate>();
        multipleSubscribers.Add(singleSubscriber);
        multipleSubscribers.Add(handler);
        singleSubscriber = null;
    }

    private void RemoveFromSet(HashSet<Delegate> set, Delegate handler)
    {
        set.Remove(handler);
        if (set.Count > 0)
            return;
        // Only an empty set goes back to the pool. A set with one handler left stays in use.
        TemporaryHashSets.Release(set);
        multipleSubscribers = null;
    }

    private void Delay(DelayedSubscriptionData data)
    {
        delayedSubscriptionData ??= TemporaryLists.Fetch<DelayedSubscriptionData>();
        delayedSubscriptionData.Add(data);
    }

    private void HandleDelayedSubscriptions()
    {
        if (delayedSubscriptionData is not { } changes)
            return;
        // The order matters: removing a handler and then adding it again leaves it subscribed.
        for (var i = 0; i < changes.Count; i++)
        {
            if (changes[i].IsSubscribe)
                SubscribeHandler(changes[i].Handler);
            else
                UnsubscribeHandler(changes[i].Handler);
        }
        TemporaryLists.Release(changes);
        delayedSubscriptionData = null;
    }

    private readonly record struct DelayedSubscriptionData(bool IsSubscribe, Delegate Handler);
}
