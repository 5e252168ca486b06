using System.Collections;

namespace Gloamcraft.Platform;

/// <summary>
/// A behaviour on a scene object. The engine calls its virtual methods with the prefix "Engine"; an exception in one of
/// them is logged and everything else goes on.
/// </summary>
public abstract partial class Component : EngineObject
{
    internal SceneObject? owner;

    public SceneObject SceneObject
    {
        get { CheckAlive(); return owner!; }
    }

    public Transform Transform
    {
        get { CheckAlive(); return owner!.Transform; }
    }

    /// <summary>The name of the scene object.</summary>
    public override string Name
    {
        get => SceneObject.Name;
        set => SceneObject.Name = value;
    }

    /// <summary>The engine's own switch of this component. A disabled component gets no frame callbacks.</summary>
    public bool EngineEnabled { get; set; } = true;

    /// <summary>Enabled, on an object that is active in the hierarchy.</summary>
    public bool IsActiveAndEnabled => EngineEnabled && SceneObject.ActiveInHierarchy;

    public T? GetComponent<T>() where T : class => SceneObject.GetComponent<T>();

    public T? GetComponentInParents<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentInParents<T>(includeInactive);

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentInChildren<T>(includeInactive);

    /// <summary>Runs the routine up to its first yield, then once a frame while this component lives.</summary>
    [Shell] public Routine StartRoutine(IEnumerator steps) => new(this, steps);

    [Shell] public void StopRoutine(Routine? routine) => routine?.Stop();

    [Shell] public void StopAllRoutines() { }
}
