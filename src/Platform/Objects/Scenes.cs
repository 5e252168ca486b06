namespace Gloamcraft.Platform;

/// <summary>A loaded scene and its root objects.</summary>
public sealed class Scene
{
    internal Scene(string name) => Name = name;

    public string Name { get; }
    public bool IsLoaded { get; internal set; }
    public IReadOnlyList<SceneObject> Roots => RootList;
    internal List<SceneObject> RootList { get; } = [];
}

/// <summary>A scene load under way. Can be yielded by a routine.</summary>
public sealed class SceneLoad : IOperation
{
    internal SceneLoad(string name, bool additive) => (Name, Additive) = (name, additive);

    public string Name { get; }
    public bool Additive { get; }
    /// <summary>The scene's objects have started, or the load failed.</summary>
    public bool IsDone { get; internal set; }
    /// <summary>There is no such scene.</summary>
    public bool Failed { get; internal set; }
    /// <summary>0 to 1.</summary>
    public float Progress { get; internal set; }
}

/// <summary>
/// Loading and unloading. Every request takes effect early in a later step of the frame, never inside the call, and in the
/// order asked.
/// </summary>
public static class Scenes
{
    /// <summary>The scene that was loaded last as single; new root objects belong to it.</summary>
    [Shell] public static Scene Current { get; } = new("");

    [Shell] public static IReadOnlyList<Scene> Loaded => [];

    /// <summary>The new objects are awake. The flag says whether the scene was added to others.</summary>
    public static event Action<Scene, bool>? SceneLoaded;

    /// <summary>The scene's objects are destroyed, their callbacks have run.</summary>
    public static event Action<Scene>? SceneUnloaded;

    /// <summary>Once, after the program's first scene is loaded.</summary>
    public static event Action? FirstSceneLoaded;

    /// <summary>Replaces all loaded scenes, or adds one.</summary>
    [Shell] public static void Load(string name, bool additive = false) { }

    /// <summary>Reads the files beside the main thread.</summary>
    [Shell] public static SceneLoad LoadAsync(string name, bool additive = false) => new(name, additive);

    [Shell] public static void Unload(string name) { }

    [Shell] public static bool Exists(string name) => false;

    [Shell] internal static void Keep(SceneObject root) { }

    internal static void RaiseLoaded(Scene scene, bool additive) => SceneLoaded?.Invoke(scene, additive);
    internal static void RaiseUnloaded(Scene scene) => SceneUnloaded?.Invoke(scene);
    internal static void RaiseFirstLoaded() => FirstSceneLoaded?.Invoke();
}
