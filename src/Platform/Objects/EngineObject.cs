using System.Diagnostics.CodeAnalysis;

namespace Gloamcraft.Platform;

/// <summary>
/// The base class of everything that can be destroyed: scene objects, components, data assets, textures, meshes and materials.
/// References to a destroyed object don't become null, so they must be checked with <see cref="Liveness.Alive"/>.
/// </summary>
public abstract class EngineObject
{
    private static long lastId;
    private string name = "";

    /// <summary>A unique number in this run. Newer objects have higher numbers.</summary>
    public long InstanceId { get; } = System.Threading.Interlocked.Increment(ref lastId);

    /// <summary>The object's name. A component has the name of its scene object.</summary>
    public virtual string Name
    {
        get
        {
            CheckAlive();
            return name;
        }
        set
        {
            CheckAlive();
            name = value ?? "";
        }
    }

    /// <summary>
    /// True after all destroy callbacks have run. It is still false for an object that is only marked for destruction.
    /// </summary>
    public bool IsDestroyed { get; internal set; }

    /// <summary>Whether the object will be destroyed at the end of the frame.</summary>
    internal bool IsMarked { get; set; }

    /// <summary>True while the destroy callbacks are running.</summary>
    internal bool IsDying { get; set; }

    /// <summary>Marks an object or component for destruction. It stays usable and visible until the end of the frame.</summary>
    public static void Destroy(EngineObject? target) => Destruction.Mark(target);

    /// <summary>Destroys the object immediately.</summary>
    public static void DestroyNow(EngineObject? target) => Destruction.Now(target);

    /// <summary>Removes a root object from its scene, so that it survives scene loads.</summary>
    public static void KeepAlive(SceneObject target) => Scenes.Keep(target);

    /// <summary>Called when all authored fields were set by a file or a copy, before any component is activated.</summary>
    protected internal virtual void EngineFieldsSet()
    {
    }

    /// <summary>Called once, while the object can still be used.</summary>
    protected internal virtual void EngineDestroy()
    {
    }

    protected void CheckAlive()
    {
        if (IsDestroyed)
            ThrowDestroyed();
    }

    public override string ToString() => IsDestroyed ? "destroyed " + GetType().Name : $"{Name} ({GetType().Name})";

    [DoesNotReturn]
    private void ThrowDestroyed() => throw new DestroyedObjectException(GetType().Name, name);
}
