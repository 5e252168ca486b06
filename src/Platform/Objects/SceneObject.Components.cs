/*
 * Holds an object's components in the order they were added and answers searches on the object,
 * its ancestors, its descendants or all scenes. The transform is kept outside the list but takes
 * part in the lookups. Types are matched at run time, so interfaces work too, and listed
 * components with IsMarked set are skipped. Searches that return several results go through
 * Collect, which only appends. A new component is attached first, and is woken and enabled only if
 * its object is active and not a template.
 */
namespace Gloamcraft.Platform;

public sealed partial class SceneObject
{
    /// <summary>
    /// The order matters: it decides which match GetComponent returns and in which order components
    /// wake.
    /// </summary>
    private readonly List<Component> components = [];

    internal IReadOnlyList<Component> Components => components;

    /// <summary>Returns the oldest component of the type on an active object.</summary>
    public static T? FindComponent<T>() where T : class
    {
        // The lowest InstanceId counts as the oldest. With ids 12 and 7, the component with 7 is
        // returned.
        T? oldest = null;
        var age = long.MaxValue;
        foreach (var found in FindComponents<T>())
        {
            if (found is EngineObject candidate && candidate.InstanceId < age)
            {
                oldest = found;
                age = candidate.InstanceId;
            }
        }
        return oldest;
    }

    /// <summary>Returns all components of the type on active objects, with the oldest first.</summary>
    public static List<T> FindComponents<T>() where T : class
    {
        var result = new List<T>();
        foreach (var scene in Scenes.All)
        {
            foreach (var root in scene.RootTransforms)
                root.Owner!.CollectBelow(result, includeInactive: false);
        }
        // Objects are visited scene by scene, so the ids must restore the order of age. The cast
        // goes through object because T may be an interface.
        result.Sort(static (a, b) => ((EngineObject)(object)a).InstanceId.CompareTo(((EngineObject)(object)b).InstanceId));
        return result;
    }

    public T AddComponent<T>() where T : Component => (T)AddComponent(typeof(T));

    public Component AddComponent(Type type)
    {
        CheckAlive();
        var component = AddAsleep(type);
        // The component stays asleep here. For an ordinary object, WakeAndEnable wakes it when the
        // object becomes active.
        if (IsTemplate || !ActiveInHierarchy)
            return component;
        component.Wake();
        // Waking runs the component's own code, which may destroy it, so the caller can receive a
        // destroyed component.
        if (!component.IsDestroyed)
            SwitchToState(component);
        return component;
    }

    /// <summary>Adds a component without activating it.</summary>
    internal Component AddAsleep(Type type)
    {
        // The constructor has already created the object's only transform, so a second one is
        // refused.
        if (!typeof(Component).IsAssignableFrom(type) || type.IsAbstract || type == typeof(Transform))
            throw new ArgumentException($"{type} cannot be added to an object.", nameof(type));
        var component = (Component)Authoring.Create(type);
        // The owner is set before waking, because the component's code may already use its object.
        component.Owner = this;
        components.Add(component);
        return component;
    }

    /// <summary>
    /// Only takes the component off the list, without running callbacks.
    /// </summary>
    internal void Remove(Component component) => components.Remove(component);

    public T? GetComponent<T>() where T : class
    {
        CheckAlive();
        foreach (var component in components)
        {
            if (component is T found && !component.IsMarked)
                return found;
        }
        // The transform comes last here but first in Collect. A search for Component therefore
        // returns an added component if there is one, while GetComponents starts with the
        // transform.
        return Transform as T;
    }

    /// <summary>
    /// Follows the same order as the generic version, with the transform as the last resort.
    /// </summary>
    public Component? GetComponent(Type type)
    {
        CheckAlive();
        foreach (var component in components)
        {
            if (type.IsInstanceOfType(component) && !component.IsMarked)
                return component;
        }
        return type.IsInstanceOfType(Transform) ? Transform : null;
    }

    public List<T> GetComponents<T>() where T : class
    {
        var result = new List<T>();
        GetComponents(result);
        return result;
    }

    /// <summary>Replaces the content of the list.</summary>
    public void GetComponents<T>(List<T> result) where T : class
    {
        CheckAlive();
        result.Clear();
        Collect(result);
    }

    /// <summary>Returns the component on this object or on its nearest ancestor that has one.</summary>
    public T? GetComponentInParents<T>(bool includeInactive = false) where T : class
    {
        CheckAlive();
        for (var node = Transform; node != null; node = node.Parent)
        {
            // An inactive object is passed over without ending the search, since an ancestor of it
            // can still be active.
            if ((includeInactive || node.Owner!.ActiveInHierarchy) && node.Owner!.GetComponent<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>
    /// Returns the component on this object or on its first descendant that has one. Descendants are searched depth first.
    /// </summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        CheckAlive();
        // Nothing below an inactive object can be active, so the whole branch is left out.
        if (!includeInactive && !ActiveInHierarchy)
            return null;
        if (GetComponent<T>() is { } own)
            return own;
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i).Owner!.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        }
        return null;
    }

    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        var result = new List<T>();
        GetComponentsInChildren(result, includeInactive);
        return result;
    }

    public void GetComponentsInChildren<T>(List<T> result, bool includeInactive = false) where T : class
    {
        CheckAlive();
        // The list is cleared once here and not in CollectBelow, whose recursive calls would
        // otherwise erase earlier results.
        result.Clear();
        CollectBelow(result, includeInactive);
    }

    /// <summary>Does the same for a type that is only known at run time.</summary>
    public void GetComponents(Type type, List<Component> result)
    {
        // T is inferred as Component, so this gathers everything including the transform, and the
        // next step filters it by type.
        GetComponents(result);
        result.RemoveAll(component => !type.IsInstanceOfType(component));
    }

    private void Collect<T>(List<T> result) where T : class
    {
        if (Transform is T transform)
            result.Add(transform);
        foreach (var component in components)
        {
            if (component is T found && !component.IsMarked)
                result.Add(found);
        }
    }

    /// <summary>
    /// Adds an object's own matches before those of its children, and finishes each child's branch
    /// before the next child.
    /// </summary>
    private void CollectBelow<T>(List<T> result, bool includeInactive) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return;
        Collect(result);
        for (var i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).Owner!.CollectBelow(result, includeInactive);
    }
}
