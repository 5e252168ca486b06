using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Attached to the root of every pooled object. It collects the components once, and enables and disables them with each use.
/// </summary>
public sealed class VfxPoolingData : SceneBehaviourProxy
{
    public static readonly int ResetId = ViewEventType.Reset.ToHashLookup();
    public static readonly int EndId = ViewEventType.End.ToHashLookup();

    private IVfxPoolObject[] listeners = [];
    private Renderer[] renderers = [];
    private ParticleSystem[] particleSystems = [];
    private (DynamicPointLight Light, bool On)[] lights = [];
    private MachineParameter[] parameters = [];
    private StateMachine? animator;

    /// <summary>The first state machine of the object, unless the view sets another one.</summary>
    public StateMachine? Animator
    {
        get => animator;
        set
        {
            animator = value;
            parameters = [.. value?.Machine?.Parameters ?? []];
        }
    }

    /// <summary>The pool to which the view returns. A view without a pool is destroyed.</summary>
    public ViewPool.Pool? ParentPool { get; set; }

    /// <summary>True while the object is in its pool.</summary>
    public bool IsIdle { get; private set; }

    public ReadOnlySpan<IVfxPoolObject> Listeners => listeners;

    public ReadOnlySpan<Renderer> Renderers => renderers;

    /// <summary>Counts how often the object has been fetched, so that callers can detect a later use.</summary>
    internal int Use { get; private set; }

    public void OnFetch()
    {
        IsIdle = false;
        Use++;
        ActivateRenderers();
        foreach (var particles in particleSystems)
            particles.OrNull()?.Play(withChildren: false);
        Tell(nameof(OnFetch), static listener => listener.OnFetch());
        foreach (var (light, on) in lights)
            light.EngineEnabled = on;
        animator?.EngineEnabled = true;
        SetTrigger(ResetId);
    }

    public void OnRelease()
    {
        if (IsIdle)
            return;
        IsIdle = true;
        ParentPool?.Release(this);
        animator?.EngineEnabled = false;
        ResetAnimator();
        foreach (var particles in particleSystems)
        {
            particles.OrNull()?.Stop(withChildren: false);
            particles.OrNull()?.Clear();
        }

        DeactivateRenderers();
        Tell(nameof(OnRelease), static listener => listener.OnRelease());
        foreach (var (light, _) in lights)
            light.EngineEnabled = false;
    }

    public void OnViewEvent(ViewEvent viewEvent)
    {
        foreach (var listener in listeners)
            (listener as IViewEventListener)?.OnViewEvent(viewEvent);
        SetTrigger(viewEvent.State);
    }

    /// <summary>Has no effect if the state machine does not have this trigger.</summary>
    public void SetTrigger(int hash) => animator?.SetTrigger(hash);

    /// <summary>Resets all parameters except the trigger "Reset" to their initial values.</summary>
    public void ResetAnimator()
    {
        foreach (var parameter in parameters)
        {
            if (parameter.Hash != ResetId)
                animator!.SetFloat(parameter.Hash, parameter.Value);
        }
    }

    public void ActivateRenderers() => SwitchRenderers(true);

    public void DeactivateRenderers() => SwitchRenderers(false);

    /// <summary>Returns the most recently released object that still exists, and marks it as in use.</summary>
    internal static VfxPoolingData? TakeIdle(Stack<VfxPoolingData> pool)
    {
        while (pool.TryPop(out var instance))
        {
            if (!instance.Alive())
                continue;
            instance.IsIdle = false;
            return instance;
        }

        return null;
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        Animator = GetComponentInChildren<StateMachine>(includeInactive: true);
        renderers = [.. SceneObject.GetComponentsInChildren<Renderer>(includeInactive: true)];
        particleSystems = [.. SceneObject.GetComponentsInChildren<ParticleSystem>(includeInactive: true)];
        listeners = [.. SceneObject.GetComponentsInChildren<IVfxPoolObject>(includeInactive: true)];
        var lamps = SceneObject.GetComponentsInChildren<DynamicPointLight>(includeInactive: true);
        lights = [.. lamps.ConvertAll(light => (light, light.EngineEnabled))];
    }

    private void SwitchRenderers(bool on)
    {
        foreach (var renderer in renderers)
            renderer.OrNull()?.EngineEnabled = on;
    }

    private void Tell(string step, Action<IVfxPoolObject> notice)
    {
        foreach (var listener in listeners)
        {
            try
            {
                if (!listener.IsNullOrDestroyed())
                    notice(listener);
            }
            catch (Exception error)
            {
                NLog.FatalError($"Exception during {step} for: {listener} on view: {SceneObject.Name}", error);
            }
        }
    }
}
