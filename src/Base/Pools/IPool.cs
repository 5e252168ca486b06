namespace Gloamcraft.Base;

/// <summary>Lets code hold pools of different types side by side.</summary>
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
