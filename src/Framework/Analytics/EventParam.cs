namespace Gloamcraft.Framework;

/// <summary>One parameter of an analytics event. One whose key or value is blank is not sent.</summary>
public readonly record struct EventParam(string Key, string? Value)
{
    public static EventParam None => default;

    public static List<EventParam> FetchListFromPool() => TemporaryLists.Fetch<EventParam>();

    public static void ReleaseListToPool(List<EventParam> list) => TemporaryLists.Release(list);
}
