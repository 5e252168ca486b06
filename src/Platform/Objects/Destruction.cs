namespace Gloamcraft.Platform;

/// <summary>
/// Destroys objects. First all disable callbacks run, then all destroy callbacks, with parents before their children. Then the
/// whole tree is removed. Components that were never activated, such as those of templates, only get
/// <see cref="Component.EngineDiscard"/>.
/// </summary>
internal static class Destruction
{
    private static readonly List<EngineObject> Marked = [];

    /// <summary>Marks the object for destruction. It stays usable and visible until the end of the frame.</summary>
    public static void Mark(EngineObject? target)
    {
        if (!target.Alive() || target.IsMarked || target.IsDying)
            return;
        if (target is Transform)
            throw new InvalidOperationException($"The transform of '{target.Name}' only goes with its object.");
        target.IsMarked = true;
        Marked.Add(target);
    }

    /// <summary>
    /// Destroys the marked objects in the last step of the frame, including those that are marked by destroy callbacks.
    /// </summary>
    public static void Sweep()
    {
        for (var i = 0; i < Marked.Count; i++)
            Now(Marked[i]);
        Marked.Clear();
    }

    public static void Now(EngineObject? target)
    {
        if (!target.Alive() || target.IsDying)
            return;
        switch (target)
        {
            case Transform:
                throw new InvalidOperationException($"The transform of '{target.Name}' only goes with its object.");
            case SceneObject sceneObject:
                DestroyTree(sceneObject);
                break;
            case Component component:
                DestroyComponent(component);
                break;
            default:
                target.IsDying = true;
                Guarded(target);
                target.IsDestroyed = true;
                break;
        }
    }

    private static void DestroyComponent(Component component)
    {
        component.IsDying = true;
        var owner = component.Owner!;
        End(component);
        CallDestroyCallback(component);
        component.IsDestroyed = true;
        if (!owner.IsDestroyed)
            owner.Remove(component);
    }

    private static void DestroyTree(SceneObject root)
    {
        var gone = World.Rent();
        int done;
        do
        {
            // Repeated for components that were added by the callbacks.
            done = gone.Count;
            Gather(root.Transform, gone);
            for (var i = done; i < gone.Count; i++)
                End(gone[i]);
            for (var i = done; i < gone.Count; i++)
                CallDestroyCallback(gone[i]);
        }
        while (gone.Count > done);
        root.Transform.Detach();
        foreach (var component in gone)
            component.IsDestroyed = true;
        root.Transform.Visit(static node =>
        {
            node.Owner!.IsDestroyed = true;
            node.IsDestroyed = true;
        });
        World.Return(gone);
    }

    private static void CallDestroyCallback(Component component)
    {
        if (component.IsAwake)
            World.Guard(component, static target => target.EngineDestroy());
        else
            World.Guard(component, static target => target.EngineDiscard());
    }

    private static void End(Component component)
    {
        if (component.IsDestroyed)
            return;
        if (component.IsOn)
            component.TurnOff();
        component.StopAllRoutines();
    }

    /// <summary>Marks the whole tree before any callback runs, so that callbacks can't destroy a part of it again.</summary>
    private static void Gather(Transform node, List<Component> gone)
    {
        node.IsDying = node.Owner!.IsDying = true;
        foreach (var component in node.Owner.Components)
        {
            if (component.IsDying)
                continue;
            component.IsDying = true;
            gone.Add(component);
        }
        for (var i = 0; i < node.ChildCount; i++)
            Gather(node.GetChild(i), gone);
    }

    private static void Guarded(EngineObject target)
    {
        try
        {
            target.EngineDestroy();
        }
        catch (Exception error)
        {
            EngineLog.Exception($"Exception while destroying {target}: {error.Message}", error);
        }
    }

    public static void Clear() => Marked.Clear();
}
