using System.Threading.Tasks;

namespace Gloamcraft.Platform;

/// <summary>A scene load under way. Can be yielded by a routine.</summary>
public sealed class SceneLoad : IOperation
{
    internal SceneLoad(string name, bool additive) => (Name, Additive) = (name, additive);

    public string Name { get; }
    public bool Additive { get; }

    /// <summary>The scene's objects have started, or there will be none.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>The file could not be read. Everything stays as it was.</summary>
    public bool HasFailed { get; internal set; }

    internal Task? Reading { get; set; }
}

/// <summary>
/// Loading and unloading. Every request takes effect early in a later step of the frame, never inside the call, and in the
/// order asked.
/// </summary>
public static class Scenes
{
    private readonly record struct Request(SceneLoad? Load, string? Unload);

    private static readonly Queue<Request> Requests = new();
    private static readonly List<SceneLoad> Built = [];
    private static readonly List<Scene> LoadedScenes = [];

    /// <summary>The scene that was loaded last as single; new root objects belong to it.</summary>
    public static Scene Current { get; private set; } = new("");

    public static IReadOnlyList<Scene> Loaded => LoadedScenes;

    /// <summary>The new objects are awake. The flag says whether the scene was added to others.</summary>
    public static event Action<Scene, bool>? SceneLoaded;

    /// <summary>The scene's objects are destroyed, their callbacks have run.</summary>
    public static event Action<Scene>? SceneUnloaded;

    /// <summary>Once, after the program's first scene is loaded.</summary>
    public static event Action? FirstSceneLoaded;

    /// <summary>What survives scene loads.</summary>
    internal static Scene Kept { get; private set; } = new("Kept");

    /// <summary>Where objects are searched.</summary>
    internal static List<Scene> All { get; } = [Current, Kept];

    /// <summary>Replaces all loaded scenes, or adds one.</summary>
    public static void Load(string name, bool additive = false)
    {
        if (Exists(name))
            Requests.Enqueue(new Request(new SceneLoad(name, additive), null));
        else
            EngineLog.Error($"There is no scene '{name}'.");
    }

    /// <summary>Reads the files beside the main thread. Null when there is no such scene.</summary>
    public static SceneLoad? LoadAsync(string name, bool additive = false)
    {
        if (!Exists(name))
            return null;
        var load = new SceneLoad(name, additive) { Reading = Task.Run(() => Content.Prepare(name)) };
        Requests.Enqueue(new Request(load, null));
        return load;
    }

    public static void Unload(string name) => Requests.Enqueue(new Request(null, name));

    public static bool Exists(string name) => Content.HasScene(name);

    internal static void Keep(SceneObject root)
    {
        if (root.Transform.Parent != null)
        {
            EngineLog.Warning($"'{root.Name}' is not a root object and goes with its scene.");
            return;
        }
        if (root.Scene == Kept || root.IsTemplate)
            return;
        root.Transform.Detach();
        Kept.Add(root.Transform);
    }

    /// <summary>Step 4 of the frame.</summary>
    internal static void Apply()
    {
        while (Requests.TryPeek(out var request))
        {
            if (request.Load?.Reading is { IsCompleted: false } reading)
            {
                if (!Host.Options.ManualClock)
                    return;
                reading.Wait();
            }
            Requests.Dequeue();
            if (request.Load != null)
                Build(request.Load);
            else
                Remove(request.Unload!);
        }
    }

    /// <summary>Step 7: what was built in this frame has started by now.</summary>
    internal static void ReportStarted()
    {
        foreach (var load in Built)
            load.IsDone = true;
        Built.Clear();
    }

    internal static void LoadFirst(string name)
    {
        if (name != "")
        {
            Load(name);
            Apply();
        }
        Raise(FirstSceneLoaded, static handler => handler());
    }

    /// <summary>Destroys everything; for the end of the program.</summary>
    internal static void Clear()
    {
        // Whoever waits for a scene learns that there will be none.
        foreach (var request in Requests)
            request.Load?.IsDone = true;
        Requests.Clear();
        ReportStarted();
        foreach (var scene in All.ToArray())
            scene.DestroyAll();
        LoadedScenes.Clear();
        All.Clear();
        Current = new Scene("");
        Kept = new Scene("Kept");
        All.AddRange([Current, Kept]);
        SceneLoaded = null;
        SceneUnloaded = null;
        FirstSceneLoaded = null;
    }

    private static void Build(SceneLoad load)
    {
        Built.Add(load);
        // Before the old scenes go, or the player would stand before nothing.
        if (Content.LoadScene(load.Name) is not { } template)
        {
            load.HasFailed = true;
            return;
        }
        var scene = new Scene(load.Name);
        if (!load.Additive)
        {
            foreach (var old in LoadedScenes.ToArray())
                Remove(old);
            Current.DestroyAll();
            All.Remove(Current);
            Current = scene;
            Clock.SceneTime = 0f;
        }
        LoadedScenes.Add(scene);
        All.Insert(All.Count - 1, scene);
        scene.IsLoaded = true;
        Content.BuildScene(template, scene);
        Raise(SceneLoaded, handler => handler(scene, load.Additive));
    }

    private static void Remove(string name)
    {
        var scene = LoadedScenes.Find(loaded => string.Equals(loaded.Name, name, StringComparison.OrdinalIgnoreCase));
        if (scene != null)
            Remove(scene);
        else
            EngineLog.Warning($"The scene '{name}' is not loaded.");
    }

    private static void Remove(Scene scene)
    {
        scene.DestroyAll();
        scene.IsLoaded = false;
        LoadedScenes.Remove(scene);
        if (scene != Current)
            All.Remove(scene);
        Raise(SceneUnloaded, handler => handler(scene));
    }

    private static void Raise<T>(T? handlers, Action<T> call) where T : Delegate
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                call(handler);
            }
            catch (Exception error)
            {
                EngineLog.Exception($"Exception in a scene notice: {error.Message}", error);
            }
        }
    }
}
