using System.Linq;

namespace Gloamcraft.Framework;

public static class TransformExtensions
{
    /// <summary>
    /// Returns the names between the target and this transform, joined by "/". The target's own name is not included.
    /// </summary>
    public static string GetRelativePath(this Transform? current, Transform? target)
    {
        var path = "";
        for (var at = current; at != null && at != target; at = at.Parent)
            path = path == "" ? at.Name : at.Name + "/" + path;
        return path;
    }

    public static Transform? GetChildByRelativePath(this Transform? current, string? path)
    {
        if (current == null || string.IsNullOrWhiteSpace(path))
            return current;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            current = DirectChild(current!, name);
            if (current == null)
                return null;
        }
        return current;
    }

    /// <summary>Finds the component of exactly the same class at the same path below another root.</summary>
    public static T? FindMatchingComponent<T>(this Transform? transform, T? component, Transform? mirror)
        where T : Component
    {
        if (transform == null || component == null || mirror == null)
            return null;
        var place = mirror.GetChildByRelativePath(component.Transform.GetRelativePath(transform));
        return place?.SceneObject.GetComponents<T>().Find(c => c.GetType() == component.GetType());
    }

    /// <summary>Returns the transform itself or its first active descendant with that name.</summary>
    public static Transform? GetChildByName(this Transform transform, string name) => FirstChild(transform, t => t.Name == name);

    public static Transform? GetChildByNameStartingWith(this Transform transform, string name) =>
        FirstChild(transform, t => t.Name.StartsWith(name, StringComparison.Ordinal));

    public static Transform[] GetChildrenByName(this Transform transform, string name) =>
        [.. transform.SceneObject.GetComponentsInChildren<Transform>().Where(t => t.Name == name)];

    public static void MoveAllChildrenTo(this Transform transform, Transform target, Predicate<Transform>? moveCondition = null)
    {
        var children = Children(transform, moveCondition);
        foreach (var child in children)
            child.Parent = target;
        TemporaryLists.Release(children);
    }

    public static void DeleteAllChildren(this Transform transform, Predicate<Transform>? deleteCondition = null)
    {
        var children = Children(transform, deleteCondition);
        foreach (var child in children)
            child.SceneObject.Destroy();
        TemporaryLists.Release(children);
    }

    /// <summary>Resets the transform and all its active descendants.</summary>
    public static void ResetLocalTransformationToHierarchy(this Transform parent, bool translation, bool rotation, bool scale)
    {
        foreach (var transform in parent.SceneObject.GetComponentsInChildren<Transform>())
        {
            if (translation)
                transform.LocalPosition = default;
            if (rotation)
                transform.LocalRotation = Quaternion.Identity;
            if (scale)
                transform.LocalScale = new Vector3(1f, 1f, 1f);
        }
    }

    /// <summary>
    /// Returns the position in pixels from the top left corner. The transform's root must be in the middle of the screen and use
    /// pixels as its unit.
    /// </summary>
    public static Vector2 ScreenPosition(this Transform transform)
    {
        var origin = transform.InverseTransformPoint(default);
        return new Vector2((Screen.Width - 1) * 0.5f - origin.x, origin.y + (Screen.Height - 1) * 0.5f);
    }

    private static Transform? DirectChild(Transform parent, string name)
    {
        for (var i = 0; i < parent.ChildCount; i++)
        {
            if (parent.GetChild(i).Name == name)
                return parent.GetChild(i);
        }
        return null;
    }

    private static Transform? FirstChild(Transform transform, Predicate<Transform> condition) =>
        transform.SceneObject.GetComponentsInChildren<Transform>().Find(condition);

    private static List<Transform> Children(Transform transform, Predicate<Transform>? condition)
    {
        var children = TemporaryLists.Fetch<Transform>();
        for (var i = 0; i < transform.ChildCount; i++)
        {
            var child = transform.GetChild(i);
            if (condition == null || condition(child))
                children.Add(child);
        }
        return children;
    }
}
