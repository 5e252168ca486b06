namespace Gloamcraft.Base;

/// <summary>The common interface of pools with different element types.</summary>
public interface IPool
{
    object Fetch();
    void Release(object itemToStore);
}

public interface IPool<T>
{
    T Fetch();
    void Release(T itemToStore);
}
