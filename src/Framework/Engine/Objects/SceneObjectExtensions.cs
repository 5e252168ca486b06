/*
 * Adds, finds and removes components of scene objects, and handles their hierarchy, layers and
 * bounds. Searches towards the root step through ParentSceneObject until it returns null, while
 * searches downwards collect components from the whole subtree. Several methods borrow a list from
 * TemporaryLists and must finish with it before they release it.
 */
namespace Gloamcraft.Framework;

public static class SceneObjectExtensions
{
    /// <summary>
    /// Returns the component that is already there, unchanged, and adds one only if GetComponent
    /// finds none.
    /// </summary>
    public static T AddComponentIfDoesntExist<T>(this SceneObject target)
        where T : Component =>
        target.GetComponent<T>() ?? target.AddComponent<T>();

    public static Component AddComponentIfDoesntExist(this SceneObject target, Type type) =>
        target.GetComponent(type) ?? target.AddComponent(type);

    /// <summary>The components are removed at the end of the frame.</summary>
    public static void RemoveComponents<T>(this SceneObject? target)
        where T : Component
    {
        if (!target.Alive())
            return;
        foreach (var component in target.GetComponents<T>())
            component.Destroy();
    }

    public static void RemoveComponents(this SceneObject? target, Type type)
    {
        if (!target.Alive())
            return;
        var found = TemporaryLists.Fetch<Component>();
        target.GetComponents(type, found);
        foreach (var component in found)
            component.Destroy();
        // The list goes back only after the loop, because another caller may fetch and fill it
        // from then on.
        TemporaryLists.Release(found);
    }

    /// <summary>Removes the components of the object and its active descendants.</summary>
    public static void RemoveComponentsInChildren<T>(this SceneObject? target)
        where T : Component
    {
        if (!target.Alive())
            return;
        foreach (var component in target.GetComponentsInChildren<T>())
            component.Destroy();
    }

    /// <summary>Includes inactive descendants.</summary>
    public static bool HasComponentInChildren<T>(this SceneObject? target, Predicate<T>? predicate = null)
        where T : class
    {
        if (!target.Alive())
            return false;
        var found = TemporaryLists.Fetch<T>();
        target.GetComponentsInChildren(found, includeInactive: true);
        // The result is worked out before the release, as the list must not be read afterwards.
        // Without a predicate, a single component is enough.
        var any = predicate == null ? found.Count > 0 : found.Exists(predicate);
        TemporaryLists.Release(found);
        return any;
    }

    /// <summary>
    /// Null for a root object as well as for a missing target, which is what ends the loops in
    /// FindComponentInParents.
    /// </summary>
    public static SceneObject? ParentSceneObject(this SceneObject? target) => target.OrNull()?.Transform.Parent?.SceneObject;

    /// <summary>
    /// The new parent must not be null, so this can't turn an object into a root.
    /// </summary>
    public static void SetParent(this SceneObject target, SceneObject newParent) => target.Transform.Parent = newParent.Transform;

    /// <summary>
    /// Enumerates the direct children. The number of children is read again at every step, so children may be added or removed.
    /// </summary>
    public static IEnumerable<SceneObject> Loop(this SceneObject target)
    {
        for (var i = 0; i < target.Transform.ChildCount; i++)
            yield return target.Transform.GetChild(i).SceneObject;
    }

    public static T? FindComponentInParents<T>(this SceneObject? target, bool includeSelf)
        where T : class
    {
        // Starts at the object or its parent and climbs one level at a time, so the nearest match
        // wins. A root searched without itself gives null at once.
        for (var at = includeSelf ? target.OrNull() : target.ParentSceneObject(); at != null; at = at.ParentSceneObject())
        {
            if (at.GetComponent<T>() is { } found)
                return found;
        }
        return null;
    }

    public static Component? FindComponentInParents(this SceneObject? target, Type type, bool includeSelf)
    {
        for (var at = includeSelf ? target.OrNull() : target.ParentSceneObject(); at != null; at = at.ParentSceneObject())
        {
            if (at.GetComponent(type) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Returns the component of the object itself, or of its nearest ancestor that has one.</summary>
    public static T? FindInParents<T>(this SceneObject? target)
        where T : class =>
        target.FindComponentInParents<T>(includeSelf: true);

    /// <summary>Returns a box that contains all renderers, aligned with the object's axes and centred on its position.</summary>
    public static Bounds GetBounds(this SceneObject target)
    {
        var transform = target.Transform;
        var position = transform.Position;
        var rotation = transform.Rotation;
        // Renderer bounds follow the world axes, so the object is moved to the origin and
        // unrotated while they are read. The box is therefore relative to the object: a renderer 2
        // units to its right has its centre at x = 2. The scale isn't reset and still counts in
        // the size.
        transform.Position = default;
        transform.Rotation = Quaternion.Identity;
        var renderers = TemporaryLists.Fetch<Renderer>();
        target.GetComponentsInChildren(renderers);
        // The first renderer starts the box, because an empty default box would pull in the
        // origin: a renderer from 5 to 6 would give 0 to 6. With no renderers, the result is the
        // default box.
        var bounds = renderers.Count > 0 ? renderers[0].Bounds : default;
        for (var i = 1; i < renderers.Count; i++)
            bounds.Encapsulate(renderers[i].Bounds);
        TemporaryLists.Release(renderers);
        // Must come after the last read of renderer bounds, which depend on the temporary
        // placement.
        transform.Position = position;
        transform.Rotation = rotation;
        return bounds;
    }

    public static void SetLayerRecursively(this SceneObject target, int layer)
    {
        // Sets the object first, then each child's whole subtree, without checking whether the
        // children are active.
        target.Layer = layer;
        for (var i = 0; i < target.Transform.ChildCount; i++)
            target.Transform.GetChild(i).SceneObject.SetLayerRecursively(layer);
    }

    public static bool IsActive(this SceneObject? target) => target.Alive() && target.ActiveInHierarchy;

    /// <summary>Creates an object at the parent's position and on its layer.</summary>
    public static SceneObject AddChild(this SceneObject? parent, string name)
    {
        var child = new SceneObject(name);
        if (parent == null)
            return child;
        // The new object keeps its local placement and so lands on the parent. Keeping its world
        // placement would leave it where it was created.
        child.Transform.SetParent(parent.Transform, keepWorldPlacement: false);
        child.Layer = parent.Layer;
        return child;
    }

    /// <summary>
    /// Creates a new object on each call, named after the component's type if no name is given.
    /// </summary>
    public static T AddChild<T>(this SceneObject? parent, string? name = null)
        where T : Component =>
        parent.AddChild(name ?? typeof(T).Name).AddComponent<T>();
}
