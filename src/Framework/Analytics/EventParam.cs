namespace Gloamcraft.Framework;

/// <summary>A parameter of an analytics event. Parameters with a blank key or value are not sent.</summary>
public readonly record struct EventParam(string Key, string? Value)
{
    public static EventParam None => default;

    public static List<EventParam> FetchListFromPool() => TemporaryLists.Fetch<EventParam>();

    public static void ReleaseListToPool(List<EventParam> list) => TemporaryLists.Release(list);
}
