using System.Collections;

namespace Gloamcraft.Platform;

/// <summary>
/// A component of a scene object. The engine calls the virtual methods whose names begin with "Engine". If one of them throws an
/// exception, it is logged and the program continues.
/// </summary>
public abstract partial class Component : EngineObject
{
    private ComponentType? type;
    private bool engineEnabled = true;

    public SceneObject SceneObject
    {
        get
        {
            CheckAlive();
            return Owner!;
        }
    }

    public Transform Transform
    {
        get
        {
            CheckAlive();
            return Owner!.Transform;
        }
    }

    /// <summary>The name of the scene object.</summary>
    public override string Name
    {
        get => SceneObject.Name;
        set => SceneObject.Name = value;
    }

    /// <summary>Whether the component is enabled. A disabled component gets no frame callbacks.</summary>
    public bool EngineEnabled
    {
        get => engineEnabled;
        set
        {
            CheckAlive();
            if (engineEnabled == value)
                return;
            engineEnabled = value;
            Owner?.SwitchToState(this);
        }
    }

    /// <summary>True when the component is enabled and its object and all ancestors are active.</summary>
    public bool IsActiveAndEnabled => engineEnabled && SceneObject.ActiveInHierarchy;

    internal SceneObject? Owner { get; set; }
    internal ComponentType Type => type ??= ComponentType.Of(GetType());

    /// <summary>
    /// Whether the component came from another template that the file uses. The file can then change its fields.
    /// </summary>
    internal bool CameWithTemplate { get; set; }

    /// <summary>True from the start of <see cref="EngineAwake"/>.</summary>
    internal bool IsAwake { get; set; }

    /// <summary>True between <see cref="EngineEnable"/> and <see cref="EngineDisable"/>.</summary>
    internal bool IsOn { get; set; }

    internal bool IsStarted { get; set; }
    internal bool WaitsForStart { get; set; }

    /// <summary>The routines that run on this component, or null when there are none.</summary>
    internal List<Routine>? Routines { get; set; }

    public T? GetComponent<T>() where T : class => SceneObject.GetComponent<T>();

    public T? GetComponentInParents<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentInParents<T>(includeInactive);

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentInChildren<T>(includeInactive);

    /// <summary>Runs the routine up to its first yield, and then once per frame as long as this component exists.</summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        CheckAlive();
        return RoutineRunner.Start(this, steps);
    }

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopAllRoutines()
    {
        if (Routines == null)
            return;
        for (var i = Routines.Count - 1; i >= 0; i--)
            Routines[i].Stop();
    }

    internal void Wake()
    {
        IsAwake = true;
        World.Guard(this, static component => component.EngineAwake());
    }

    internal void TurnOn()
    {
        IsOn = true;
        World.Guard(this, static component => component.EngineEnable());
        if (!IsOn)
            return;
        if (IsStarted)
        {
            World.Join(this);
        }
        else if (!WaitsForStart)
        {
            WaitsForStart = true;
            World.QueueStart(this);
        }
    }

    /// <summary>Called when the object was deactivated, even if the component was disabled.</summary>
    internal virtual void Deactivated()
    {
    }

    internal void TurnOff()
    {
        IsOn = false;
        if (IsStarted)
            World.Leave(this);
        World.Guard(this, static component => component.EngineDisable());
    }

    internal void Begin()
    {
        IsStarted = true;
        World.Join(this);
        World.Guard(this, static component => component.EngineStart());
    }
}
