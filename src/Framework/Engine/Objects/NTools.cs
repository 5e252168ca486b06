using System.Collections;
using System.Globalization;

namespace Gloamcraft.Framework;

public static class NTools
{
    /// <summary>Creates a copy of the template with the same name and the same local position, rotation and scale.</summary>
    public static SceneObject InstantiateTemplate(SceneObject? parent, SceneObject template) =>
        Content.Clone(template, parent?.Transform);

    public static SceneObject InstantiateTemplate(SceneObject? parent, string path) => InstantiateTemplate(
        parent, NResources.Load<SceneObject>(path) ?? throw new ArgumentException($"There is no template {path}.", nameof(path)));

    public static List<Transform> FilterChildren(Transform transform, Predicate<Transform>? validator = null) =>
        FilterChildren<Transform>(transform, validator);

    /// <summary>Returns the components of the direct children.</summary>
    public static List<T> FilterChildren<T>(Transform transform, Predicate<T>? validator = null)
        where T : class
    {
        var found = new List<T>();
        for (var i = 0; i < transform.ChildCount; i++)
        {
            if (transform.GetChild(i).GetComponent<T>() is { } component && (validator == null || validator(component)))
                found.Add(component);
        }
        return found;
    }

    /// <summary>Runs the action one frame after the next update of the main thread. It may be called on any thread.</summary>
    public static void CallOnNextUpdate(Action? action)
    {
        if (action != null)
            StartRoutine(WaitAFrame(action));
    }

    /// <summary>Starts a routine on the main thread. It may be called on any thread.</summary>
    public static void StartRoutine(IEnumerator routine) =>
        MainThreadInvoker.Invoke(() => MainThreadInvoker.StartRoutine(routine));

    /// <summary>Returns a path such as "/Root/Panel/Button".</summary>
    public static string GetSceneObjectFullPath(SceneObject target) => "/" + target.Transform.GetRelativePath(null);

    /// <summary>Returns null when no object is on the layer.</summary>
    public static SceneObject[]? FindSceneObjectsWithLayer(int layer)
    {
        var found = new List<SceneObject>();
        foreach (var transform in SceneObject.FindComponents<Transform>())
        {
            if (transform.SceneObject.Layer == layer)
                found.Add(transform.SceneObject);
        }
        return found.Count == 0 ? null : [.. found];
    }

    public static int? ParseInt(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.CurrentCulture, out var value) ? value : null;

    private static IEnumerator WaitAFrame(Action action)
    {
        yield return null;
        action();
    }
}
