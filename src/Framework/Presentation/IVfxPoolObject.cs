namespace Gloamcraft.Framework;

/// <summary>
/// A component of a pooled object that is notified when the object is taken from the pool and when it is returned.
/// </summary>
public interface IVfxPoolObject
{
    void OnFetch();

    void OnRelease();
}
