namespace Gloamcraft.Base;

/// <summary>Groups of handlers that run in ascending order. Groups are never removed.</summary>
public abstract class NOrderedDelegateBase
{
    private readonly List<Entry> groups = [];
    private Dictionary<Delegate, int>? handlerToOrderMap;

    protected abstract NDelegateBase InstantiateNDelegate();

    internal void SubscribeHandler(int order, Delegate? handler)
    {
        if (handler == null)
            return;
        if (handlerToOrderMap != null && handlerToOrderMap.TryGetValue(handler, out var known) && known != order)
        {
            throw new InvalidOperationException(
                $"Trying to subscribe same handler with different order ({order}) than it is already subscribed ({known})");
        }
        handlerToOrderMap ??= TemporaryDictionaries.Fetch<Delegate, int>();
        GroupOf(order).SubscribeHandler(handler);
        handlerToOrderMap[handler] = order;
    }

    internal void UnsubscribeHandler(Delegate? handler)
    {
        if (handler == null)
            return;
        foreach (var group in groups)
            group.Delegate.UnsubscribeHandler(handler);
        if (handlerToOrderMap == null)
            return;
        handlerToOrderMap.Remove(handler);
        if (handlerToOrderMap.Count > 0)
            return;
        TemporaryDictionaries.Release(handlerToOrderMap);
        handlerToOrderMap = null;
    }

    /// <summary>
    /// Returns the group after the given one, or null. Handlers may add groups during a dispatch, which changes the indices. The
    /// order number is therefore compared as well, so that no group runs twice.
    /// </summary>
    protected NDelegateBase? NextGroup(ref int index, ref long order)
    {
        index++;
        while (index < groups.Count && groups[index].Order <= order)
            index++;
        if (index >= groups.Count)
            return null;
        order = groups[index].Order;
        return groups[index].Delegate;
    }

    private NDelegateBase GroupOf(int order)
    {
        var index = 0;
        while (index < groups.Count && groups[index].Order < order)
            index++;
        if (index == groups.Count || groups[index].Order != order)
            groups.Insert(index, new(order, InstantiateNDelegate()));
        return groups[index].Delegate;
    }

    private readonly record struct Entry(int Order, NDelegateBase Delegate);
}
