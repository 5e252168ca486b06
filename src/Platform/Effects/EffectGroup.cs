namespace Gloamcraft.Platform;

/// <summary>
/// Colours, fades, starts and ends all particles on and below its object at once, so that one template serves in many colours
/// and an effect of many layers needs no clip of its own. Groups within groups multiply.
/// </summary>
public sealed class EffectGroup : Component
{
    private static readonly List<ParticleSystem> Systems = [];

    [Authored] public Color Tint = Color.White;
    [Authored] public float Alpha = 1;

    /// <summary>While it is off no particles begin, and those that were held live their lives to the end.</summary>
    [Authored] public bool Emission = true;

    /// <summary>
    /// States of a machine with <see cref="CueEffects"/> that start and stop the group. With a state to start it, nothing
    /// else does.
    /// </summary>
    [Authored] private List<string> playOn = [], stopOn = [];

    private EffectGroup? outer;

    /// <summary>The nearest group on or above an object.</summary>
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

    /// <summary>The nearest of a group and those around it that waits for a state.</summary>
    internal static EffectGroup? Waiting(EffectGroup? group) =>
        !group.Alive() ? null : group.playOn.Count > 0 ? group : Waiting(group.outer);

    internal void Cue(StateInfo state)
    {
        var (plays, stops) = (IsAmong(state, playOn), IsAmong(state, stopOn));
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
