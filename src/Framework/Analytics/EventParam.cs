namespace Gloamcraft.Framework;

/// <summary>One parameter of an analytics event.</summary>
public readonly record struct EventParam(string Key, string? Value)
{
    public static List<EventParam> FetchListFromPool() => TemporaryLists.Fetch<EventParam>();

    public static void ReleaseListToPool(List<EventParam> list) => TemporaryLists.Release(list);
}
