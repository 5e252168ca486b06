namespace Gloamcraft.Framework;

/// <summary>Passes asynchronous answers of the plug-in to the callback that was registered under their id.</summary>
public static class NativeCallbacks
{
    private static readonly Dictionary<string, NDelegate<string>> Delegates = [];

    public static void Subscribe(string callbackId, Action<string> handler)
    {
        if (!Delegates.TryGetValue(callbackId, out var handlers))
            Delegates[callbackId] = handlers = new NDelegate<string>();
        handlers.Subscribe(handler);
    }

    public static void Unsubscribe(string callbackId, Action<string> handler) =>
        Delegates.GetValueOrDefault(callbackId)?.Unsubscribe(handler);

    /// <summary>The text before the first "$" is the id, and the rest is the parameter.</summary>
    public static void ExecuteByNativeCode(string callbackIdDollarParameter)
    {
        var parts = callbackIdDollarParameter.Split('$', 2);
        Delegates.GetValueOrDefault(parts[0])?.Dispatch(parts.Length > 1 ? parts[1] : "");
    }
}
