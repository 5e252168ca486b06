using System.Runtime.CompilerServices;

namespace Gloamcraft.Framework;

public sealed partial class Session
{
    private const string ReceiveError = "Exception caught in a OnReceive handler.";

    private readonly Dictionary<int, SubscriberList<OnReceive>> handlerCodeDelegates = [];
    private readonly SubscriberList<OnReceive> subscribeAllDelegates = new();
    private readonly SubscriberList<SessionEvent> sessionEventHandlers = new();

    /// <summary>A second subscription with the same callback replaces the first, and moves to the end.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public void Subscribe(int handlerCode, OnReceive? callback)
    {
        if (callback == null)
            return;
        var guarded = GuardedCallback<OnReceive>.Capture(callback);
        lock (handlerCodeDelegates)
        {
            if (!handlerCodeDelegates.TryGetValue(handlerCode, out var subscribers))
                handlerCodeDelegates[handlerCode] = subscribers = new SubscriberList<OnReceive>();
            subscribers.Add(guarded);
        }
    }

    public void Unsubscribe(int handlerCode, OnReceive? callback) => SubscribersOf(handlerCode)?.Remove(callback);

    /// <summary>Subscribes to all messages, whatever their code is.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public void SubscribeAll(OnReceive? callback)
    {
        if (callback != null)
            subscribeAllDelegates.Add(GuardedCallback<OnReceive>.Capture(callback));
    }

    public void UnsubscribeAll(OnReceive? callback) => subscribeAllDelegates.Remove(callback);

    [MethodImpl(MethodImplOptions.NoInlining)]
    public void SubscribeForSessionEvents(SessionEvent? handler)
    {
        if (handler != null && !sessionEventHandlers.Contains(handler))
            sessionEventHandlers.Add(GuardedCallback<SessionEvent>.Capture(handler));
    }

    public void UnubscribeFromSessionEvents(SessionEvent? handler) => sessionEventHandlers.Remove(handler);

    private SubscriberList<OnReceive>? SubscribersOf(int handlerCode)
    {
        lock (handlerCodeDelegates)
            return handlerCodeDelegates.GetValueOrDefault(handlerCode);
    }

    /// <summary>
    /// Calls the subscribers of all messages first, and then those of this code. The list of subscribers is read when the calls
    /// run on the main thread.
    /// </summary>
    private void NotifySubscribers(int handlerCode, object? proto)
    {
        MainThreadInvoker.Invoke(() => subscribeAllDelegates.Dispatch(call => call(handlerCode, proto), Logger, ReceiveError));
        if (SubscribersOf(handlerCode) is { } subscribers)
            MainThreadInvoker.Invoke(() => subscribers.Dispatch(call => call(handlerCode, proto), Logger, ReceiveError));
    }

    private void RaiseSessionEvent(SessionEventCode eventCode, object? context)
    {
        if (sessionEventHandlers.IsEmpty)
            return;
        MainThreadInvoker.Invoke(() => sessionEventHandlers.Dispatch(
            call => call(eventCode, context), Logger, "Exception caught in a SessionEvent handler."));
    }
}
