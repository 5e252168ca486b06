using System.Collections;

namespace Gloamcraft.Platform;

/// <summary>
/// A behaviour on a scene object. The engine calls its virtual methods with the prefix "Engine"; an exception in one of
/// them is logged and everything else goes on.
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

    /// <summary>The engine's own switch of this component. A disabled component gets no frame callbacks.</summary>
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

    /// <summary>Enabled, on an object that is active in the hierarchy.</summary>
    public bool IsActiveAndEnabled => engineEnabled && SceneObject.ActiveInHierarchy;

    internal SceneObject? Owner { get; set; }
    internal ComponentType Type => type ??= ComponentType.Of(GetType());

    /// <summary>Files that take in a template may go on with what came with it.</summary>
    internal bool CameWithTemplate { get; set; }

    /// <summary>The wake callback ran, or runs.</summary>
    internal bool IsAwake { get; set; }

    /// <summary>Between the enable and the disable callback.</summary>
    internal bool IsOn { get; set; }

    internal bool IsStarted { get; set; }
    internal bool WaitsForStart { get; set; }

    /// <summary>The routines that run on this component; none in most.</summary>
    internal List<Routine>? Routines { get; set; }

    public T? GetComponent<T>() where T : class => SceneObject.GetComponent<T>();

    public T? GetComponentInParents<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentInParents<T>(includeInactive);

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentInChildren<T>(includeInactive);

    /// <summary>Runs the routine up to its first yield, then once a frame while this component lives.</summary>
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

    /// <summary>Its object was switched off, whether the component was enabled or not.</summary>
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
