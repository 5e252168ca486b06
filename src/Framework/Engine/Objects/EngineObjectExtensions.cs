namespace Gloamcraft.Framework;

public static class EngineObjectExtensions
{
    /// <summary>At the end of the frame. Nothing for none or the destroyed.</summary>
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

    /// <summary>For objects of any kind: only engine objects can be destroyed.</summary>
    public static bool IsNullOrDestroyed(this object? target) => target is null or EngineObject { IsDestroyed: true };
}
