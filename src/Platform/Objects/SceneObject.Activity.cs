namespace Gloamcraft.Platform;

public sealed partial class SceneObject
{
    private bool active = true;

    /// <summary>The object's own flag.</summary>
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
            RefreshActivity();
        }
    }

    /// <summary>The object and all above it are active.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Brings the tree in line with the active flags above it: wakes, then enables, or disables.</summary>
    internal void RefreshActivity()
    {
        var now = active && (Transform.Parent?.Owner!.ActiveInHierarchy ?? true);
        if (now != ActiveInHierarchy)
            ChangeActivity(now);
    }

    /// <summary>A tree that was built asleep comes to life where it stands.</summary>
    internal static void Enliven(ReadOnlySpan<SceneObject> roots)
    {
        var changed = World.Rent();
        foreach (var root in roots)
        {
            root.Transform.Visit(static node => node.Owner!.IsTemplate = node.Owner.ActiveInHierarchy = false);
            if (root.active && (root.Transform.Parent?.Owner!.ActiveInHierarchy ?? true))
                root.SpreadActivity(true, changed);
        }
        WakeAndEnable(changed);
        World.Return(changed);
    }

    /// <summary>Enable or disable, whichever the flags now ask for.</summary>
    internal void SwitchToState(Component component)
    {
        var on = component.EngineEnabled && ActiveInHierarchy && component.IsAwake && !component.IsDying
            && !component.IsDestroyed;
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
        SpreadActivity(now, changed);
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
            if (component.IsAwake && !component.IsDestroyed)
                World.Guard(component, static deactivated => deactivated.Deactivated());
        }
    }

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

    private void SpreadActivity(bool now, List<Component> changed)
    {
        ActiveInHierarchy = now;
        changed.AddRange(components);
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.GetChild(i).Owner!;
            if (child.active && child.ActiveInHierarchy != now)
                child.SpreadActivity(now, changed);
        }
    }
}
