/*
 * Lends out empty collections so that callers can reuse them instead of allocating new ones. Each
 * class passes its calls to the TemporaryCollectionsPool of the exact collection type, which has a
 * separate instance for each thread. A collection therefore joins the pool of the thread that
 * releases it. Callers must release a collection once and not use it afterwards, because the next
 * Fetch may lend it to someone else.
 */
namespace Gloamcraft.Base;

// Pools of collections for short use, or for as long as an owner has elements to store. They are empty when they are taken.

public static class TemporaryLists
{
    public static List<T> Fetch<T>() => TemporaryCollectionsPool<List<T>>.Instance.Fetch();

    public static void Release<T>(List<T> list)
    {
        // Clearing comes first, so the pool keeps no references to the elements and a null list
        // fails before it is stored.
        list.Clear();
        TemporaryCollectionsPool<List<T>>.Instance.Release(list);
    }
}

public static class TemporaryDictionaries
{
    public static Dictionary<K, V> Fetch<K, V>()
        where K : notnull =>
        TemporaryCollectionsPool<Dictionary<K, V>>.Instance.Fetch();

    public static void Release<K, V>(Dictionary<K, V> dict)
        where K : notnull
    {
        dict.Clear();
        TemporaryCollectionsPool<Dictionary<K, V>>.Instance.Release(dict);
    }
}

public static class TemporaryHashSets
{
    public static HashSet<T> Fetch<T>() => TemporaryCollectionsPool<HashSet<T>>.Instance.Fetch();

    public static void Release<T>(HashSet<T> set)
    {
        set.Clear();
        TemporaryCollectionsPool<HashSet<T>>.Instance.Release(set);
    }
}

public static class TemporaryQueues
{
    public static Queue<T> Fetch<T>() => TemporaryCollectionsPool<Queue<T>>.Instance.Fetch();

    public static void Release<T>(Queue<T> queue)
    {
        queue.Clear();
        TemporaryCollectionsPool<Queue<T>>.Instance.Release(queue);
    }
}

public static class TemporaryStacks
{
    public static Stack<T> Fetch<T>() => TemporaryCollectionsPool<Stack<T>>.Instance.Fetch();

    public static void Release<T>(Stack<T> stack)
    {
        stack.Clear();
        TemporaryCollectionsPool<Stack<T>>.Instance.Release(stack);
    }
}
