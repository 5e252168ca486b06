using System.Collections;
using System.Globalization;

namespace Gloamcraft.Framework;

public static class NTools
{
    /// <summary>A copy that stands under the parent as the template stands under its own, with the template's name.</summary>
    public static SceneObject InstantiateTemplate(SceneObject? parent, SceneObject template) =>
        Content.Clone(template, parent?.Transform);

    public static SceneObject InstantiateTemplate(SceneObject? parent, string path) => InstantiateTemplate(
        parent, NResources.Load<SceneObject>(path) ?? throw new ArgumentException($"There is no template {path}.", nameof(path)));

    public static List<Transform> FilterChildren(Transform transform, Predicate<Transform>? validator = null) =>
        FilterChildren<Transform>(transform, validator);

    /// <summary>The components of the direct children.</summary>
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

    /// <summary>Runs the action one frame after the main thread's next update. Any thread.</summary>
    public static void CallOnNextUpdate(Action? action)
    {
        if (action != null)
            StartRoutine(WaitAFrame(action));
    }

    /// <summary>Any thread.</summary>
    public static void StartRoutine(IEnumerator routine) =>
        MainThreadInvoker.Invoke(() => MainThreadInvoker.StartRoutine(routine));

    /// <summary>Like "/Root/Panel/Button".</summary>
    public static string GetSceneObjectFullPath(SceneObject target) => "/" + target.Transform.GetRelativePath(null);

    /// <summary>None when no object is on the layer.</summary>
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
