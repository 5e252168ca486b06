namespace Gloamcraft.Framework;

/// <summary>A component of a pooled object that hears when the object is taken into use and when it goes back.</summary>
public interface IVfxPoolObject
{
    void OnFetch();

    void OnRelease();
}
