using System.Diagnostics.CodeAnalysis;

namespace Gloamcraft.Platform;

/// <summary>
/// Everything that can be destroyed: scene objects, components, data assets, textures, meshes, materials.
/// Destroyed is not null: ask <see cref="Liveness.Alive"/>, never compare with null.
/// </summary>
public abstract class EngineObject
{
    private static long lastId;
    private string name = "";

    /// <summary>Grows with age; unique for the run.</summary>
    public long InstanceId { get; } = System.Threading.Interlocked.Increment(ref lastId);

    /// <summary>The object's name; a component answers with the name of its scene object.</summary>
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

    /// <summary>True once all destroy callbacks have run. An object that is only marked still lives.</summary>
    public bool IsDestroyed { get; internal set; }

    /// <summary>Destruction was asked for and happens at the end of the frame.</summary>
    internal bool IsMarked { get; set; }

    /// <summary>The destroy callbacks are running.</summary>
    internal bool IsDying { get; set; }

    /// <summary>Marks an object or a component; it lives, runs and is drawn until the end of the frame.</summary>
    public static void Destroy(EngineObject? target) => Destruction.Mark(target);

    /// <summary>Destroys at once.</summary>
    public static void DestroyNow(EngineObject? target) => Destruction.Now(target);

    /// <summary>Takes a root object out of its scene, so that it survives scene loads.</summary>
    public static void KeepAlive(SceneObject target) => Scenes.Keep(target);

    /// <summary>Called when the content reader or a copy has set all authored fields, before anything wakes.</summary>
    protected internal virtual void EngineFieldsSet()
    {
    }

    /// <summary>Called once, while the object can still be touched.</summary>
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
