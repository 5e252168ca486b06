namespace Gloamcraft.Base;

/// <summary>The current thread's pool of one type of collection.</summary>
public static class TemporaryCollectionsPool<CollectionType>
    where CollectionType : class, new()
{
    [ThreadStatic] private static SimplePool<CollectionType>? instance;

    public static SimplePool<CollectionType> Instance => instance ??= new(() => new CollectionType(), 1);
}
