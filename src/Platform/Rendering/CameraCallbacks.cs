namespace Gloamcraft.Platform;

/// <summary>
/// Calls the rendering callbacks of components. Each class is only examined once, because few of them override these callbacks.
/// </summary>
internal static class CameraCallbacks
{
    [Flags]
    private enum Kind : byte
    {
        None = 0,
        WillBeDrawn = 1,
        BeforeCull = 2,
        AfterRender = 4,
        ImageFinished = 8,
    }

    private static readonly Dictionary<Type, Kind> Kinds = [];
    private static readonly Stack<List<Component>> SpareLists = [];

    public static void BeforeCull(Camera camera) =>
        Call(camera.SceneObject, camera, Kind.BeforeCull, static (component, camera) => component.EngineBeforeCull(camera));

    public static void AfterRender(Camera camera) =>
        Call(camera.SceneObject, camera, Kind.AfterRender, static (component, camera) => component.EngineAfterRender(camera));

    public static void WillBeDrawn(Camera camera, Renderer renderer) =>
        Call(renderer.SceneObject, camera, Kind.WillBeDrawn, static (component, camera) => component.EngineWillBeDrawn(camera));

    public static bool HasImageEffects(Camera camera)
    {
        var components = Listeners(camera.SceneObject, Kind.ImageFinished);
        var any = components.Count > 0;
        Return(components);
        return any;
    }

    /// <summary>
    /// Runs the image effects. Each reads the result of the previous one, and the last one writes to the output.
    /// </summary>
    public static void ApplyImageEffects(Camera camera, RenderTarget image, RenderTarget output)
    {
        var effects = Listeners(camera.SceneObject, Kind.ImageFinished);
        for (var i = 0; i < effects.Count; i++)
        {
            var next = i == effects.Count - 1 ? output : ImageBuffers.Take(output);
            try
            {
                effects[i].EngineImageFinished(image, next);
            }
            catch (Exception error)
            {
                EngineLog.Exception($"{effects[i].GetType().Name} on '{camera.Name}' failed on the finished image.", error);
                Graphics.Blit(image, next);
            }
            ImageBuffers.Return(image);
            image = next;
        }
        // The last effect may have been removed while the image was rendered.
        if (effects.Count == 0)
        {
            Graphics.Blit(image, output);
            ImageBuffers.Return(image);
        }
        Return(effects);
    }

    private static void Call(SceneObject target, Camera camera, Kind kind, Action<Component, Camera> callback)
    {
        var components = Listeners(target, kind);
        foreach (var component in components)
        {
            try
            {
                callback(component, camera);
            }
            catch (Exception error)
            {
                EngineLog.Exception($"{component.GetType().Name} on '{target.Name}' failed while it was drawn.", error);
            }
        }
        Return(components);
    }

    private static List<Component> Listeners(SceneObject target, Kind kind)
    {
        var components = SpareLists.Count > 0 ? SpareLists.Pop() : [];
        target.GetComponents(components);
        var kept = 0;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if ((KindsOf(component.GetType()) & kind) != 0 && component.EngineEnabled)
                components[kept++] = component;
        }
        components.RemoveRange(kept, components.Count - kept);
        return components;
    }

    private static void Return(List<Component> components)
    {
        components.Clear();
        SpareLists.Push(components);
    }

    private static Kind KindsOf(Type type)
    {
        if (Kinds.TryGetValue(type, out var kinds))
            return kinds;
        kinds = Overrides(type, nameof(Component.EngineWillBeDrawn), Kind.WillBeDrawn)
            | Overrides(type, nameof(Component.EngineBeforeCull), Kind.BeforeCull)
            | Overrides(type, nameof(Component.EngineAfterRender), Kind.AfterRender)
            | Overrides(type, nameof(Component.EngineImageFinished), Kind.ImageFinished);
        Kinds[type] = kinds;
        return kinds;
    }

    private static Kind Overrides(Type type, string method, Kind kind)
    {
        const System.Reflection.BindingFlags instance = System.Reflection.BindingFlags.Instance
            | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.NonPublic;
        return type.GetMethod(method, instance)!.DeclaringType == typeof(Component) ? Kind.None : kind;
    }
}
