/*
 * Keeps each object's effective activity in step with its own flag and those of its ancestors, and
 * switches components to match. A change first walks the subtree, setting flags and collecting
 * components, and only then runs callbacks, so these see finished flags. Callbacks can change
 * flags or destroy components, so the state is read again before each step. Templates get new
 * flags but no callbacks until ActivateTrees makes them ordinary objects.
 */
namespace Gloamcraft.Platform;

public sealed partial class SceneObject
{
    private bool active = true;

    /// <summary>Whether the object itself is active, independent of its ancestors.</summary>
    public bool Active
    {
        get
        {
            CheckAlive();
            return active;
        }
        set
        {
            CheckAlive();
            if (active == value)
                return;
            active = value;
            // Below an inactive parent the result stays false, so only the flag changes and no
            // callback runs.
            RefreshActivity();
        }
    }

    /// <summary>Whether the object and all its ancestors are active.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>
    /// Updates the object and its descendants after a change of an active flag. Components are initialised if necessary, and then
    /// enabled or disabled.
    /// </summary>
    internal void RefreshActivity()
    {
        var now = active && (Transform.Parent?.Owner!.ActiveInHierarchy ?? true);
        if (now != ActiveInHierarchy)
            ChangeActivity(now);
    }

    /// <summary>Activates trees that were created in an inactive state.</summary>
    internal static void ActivateTrees(ReadOnlySpan<SceneObject> roots)
    {
        var changed = World.Rent();
        foreach (var root in roots)
        {
            // PropagateActivity skips children whose state already matches, so a node left at true
            // would be passed over with its components.
            root.Transform.Visit(static node => node.Owner!.IsTemplate = node.Owner.ActiveInHierarchy = false);
            if (root.active && (root.Transform.Parent?.Owner!.ActiveInHierarchy ?? true))
                root.PropagateActivity(true, changed);
        }
        // One list serves all roots, so the components of the last tree wake before those of the
        // first are enabled.
        WakeAndEnable(changed);
        World.Return(changed);
    }

    /// <summary>Enables or disables the component, depending on the current flags.</summary>
    internal void SwitchToState(Component component)
    {
        var on = component.EngineEnabled && ActiveInHierarchy && component.IsAwake && !component.IsDying
            && !component.IsDestroyed;
        // A callback may already have switched this component through a nested change, and it must
        // not be switched twice.
        if (on == component.IsOn)
            return;
        if (on)
            component.TurnOn();
        else
            component.TurnOff();
    }

    private void ChangeActivity(bool now)
    {
        var changed = World.Rent();
        PropagateActivity(now, changed);
        if (!IsTemplate)
        {
            if (now)
                WakeAndEnable(changed);
            else
                Disable(changed);
        }
        World.Return(changed);
    }

    private static void Disable(List<Component> changed)
    {
        foreach (var component in changed)
        {
            component.Owner!.SwitchToState(component);
            // This also reaches awake components that were already off because of their own
            // EngineEnabled flag.
            if (component.IsAwake && !component.IsDestroyed)
                World.Guard(component, static deactivated => deactivated.Deactivated());
        }
    }

    /// <summary>
    /// Two passes let a component rely on the others in the list being awake when it is enabled.
    /// </summary>
    private static void WakeAndEnable(List<Component> changed)
    {
        foreach (var component in changed)
        {
            if (!component.IsAwake && !component.IsDestroyed && component.Owner!.ActiveInHierarchy)
                component.Wake();
        }
        foreach (var component in changed)
        {
            if (!component.IsDestroyed)
                component.Owner!.SwitchToState(component);
        }
    }

    private void PropagateActivity(bool now, List<Component> changed)
    {
        ActiveInHierarchy = now;
        // The copy puts parents before children and lets callbacks add or remove components during
        // the later loops.
        changed.AddRange(components);
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.GetChild(i).Owner!;
            if (child.active && child.ActiveInHierarchy != now)
                child.PropagateActivity(now, changed);
        }
    }
}
