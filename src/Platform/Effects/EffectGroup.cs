namespace Gloamcraft.Platform;

/// <summary>
/// Controls the colour, alpha and emission of all particles on and below its object. So one template can be used in several
/// colours, and an effect with several layers needs no animation clip. The values of nested groups are multiplied.
/// </summary>
public sealed class EffectGroup : Component
{
    private static readonly List<ParticleSystem> Systems = [];

    [Authored] public Color Tint = Color.White;
    [Authored] public float Alpha = 1;

    /// <summary>If it is false, no particles are emitted, and those whose age was held continue to age.</summary>
    [Authored] public bool Emission = true;

    /// <summary>
    /// The states of a machine with <see cref="CueEffects"/> that start and stop the group. If there is a state that starts it,
    /// it can't be started in another way.
    /// </summary>
    [Authored] private List<string> playOn = [], stopOn = [];

    private EffectGroup? outer;

    /// <summary>Returns the nearest group on the object or its ancestors.</summary>
    internal static EffectGroup? Around(Transform? transform)
    {
        for (; transform != null; transform = transform.Parent)
        {
            if (transform.SceneObject.GetComponent<EffectGroup>() is { } group)
                return group;
        }

        return null;
    }

    internal static Color ColorOf(EffectGroup? group) =>
        group.Alive() ? group.Tint.WithAlpha(group.Tint.a * group.Alpha) * ColorOf(group.outer) : Color.White;

    internal static bool Emits(EffectGroup? group) => !group.Alive() || (group.Emission && Emits(group.outer));

    /// <summary>Returns the nearest group, from this one outwards, that is started by a state.</summary>
    internal static EffectGroup? Waiting(EffectGroup? group) =>
        !group.Alive() ? null : group.playOn.Count > 0 ? group : Waiting(group.outer);

    internal void Cue(StateInfo state)
    {
        var plays = IsAmong(state, playOn);
        var stops = IsAmong(state, stopOn);
        if (!plays && !stops)
            return;
        SceneObject.GetComponentsInChildren(Systems);
        foreach (var system in Systems)
        {
            if (stops)
                system.Stop(withChildren: false);
            else if (system.WaitsFor == this)
                system.Restart();
        }

        Systems.Clear();
    }

    protected internal override void EngineAwake() => outer = Around(Transform.Parent);

    private static bool IsAmong(StateInfo state, List<string> names)
    {
        foreach (var name in names)
        {
            if (state.IsName(name))
                return true;
        }

        return false;
    }
}
