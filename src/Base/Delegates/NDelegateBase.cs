namespace Gloamcraft.Base;

/// <summary>
/// Keeps the handlers of a multicast callback, each at most once: one in a plain slot, more in a borrowed set. Changes made
/// during a dispatch take effect when the outermost dispatch has ended. A failing handler is reported and the rest run.
/// </summary>
public abstract class NDelegateBase
{
    private static readonly NLogger Logger = new("NDelegate");

    private Delegate? singleSubscriber;
    private HashSet<Delegate>? multipleSubscribers;
    private List<DelayedSubscriptionData>? delayedSubscriptionData;
    private bool dispatchingInProgress;

    /// <summary>How one kind of handler is called. A structure, so that values reach the handlers unwrapped.</summary>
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
