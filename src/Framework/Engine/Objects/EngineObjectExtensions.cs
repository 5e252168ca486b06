namespace Gloamcraft.Framework;

public static class EngineObjectExtensions
{
    /// <summary>Destroys the object at the end of the frame. It does nothing for a null or destroyed object.</summary>
    public static void Destroy(this EngineObject? target)
    {
        if (target.Alive())
            EngineObject.Destroy(target);
    }

    public static void DestroyImmediate(this EngineObject? target)
    {
        if (target.Alive())
            EngineObject.DestroyNow(target);
    }

    /// <summary>Accepts any object, but only engine objects can be destroyed.</summary>
    public static bool IsNullOrDestroyed(this object? target) => target is null or EngineObject { IsDestroyed: true };
}
