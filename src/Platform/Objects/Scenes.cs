using System.Threading.Tasks;

namespace Gloamcraft.Platform;

/// <summary>A scene that is being loaded. Routines can wait for it.</summary>
public sealed class SceneLoad : IOperation
{
    internal SceneLoad(string name, bool additive)
    {
        Name = name;
        Additive = additive;
    }

    public string Name { get; }
    public bool Additive { get; }

    /// <summary>True when the scene's objects were started or the load was cancelled.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>True when the file couldn't be read. The current scenes stay loaded in this case.</summary>
    public bool HasFailed { get; internal set; }

    internal Task? Reading { get; set; }
}

/// <summary>
/// Loads and unloads scenes. Requests are executed in their order, early in one of the next frames and never during the call.
/// </summary>
public static class Scenes
{
    private readonly record struct Request(SceneLoad? Load, string? Unload);

    private static readonly Queue<Request> Requests = new();
    private static readonly List<SceneLoad> Built = [];
    private static readonly List<Scene> LoadedScenes = [];

    /// <summary>The last scene that has replaced all others. New root objects are added to it.</summary>
    public static Scene Current { get; private set; } = new("");

    public static IReadOnlyList<Scene> Loaded => LoadedScenes;

    /// <summary>Raised when the scene's objects were initialised. The flag says whether the scene was added to others.</summary>
    public static event Action<Scene, bool>? SceneLoaded;

    /// <summary>Raised when the scene's objects were destroyed and their callbacks have run.</summary>
    public static event Action<Scene>? SceneUnloaded;

    /// <summary>Raised once, after the program's first scene was loaded.</summary>
    public static event Action? FirstSceneLoaded;

    /// <summary>Contains the objects that survive scene loads.</summary>
    internal static Scene Kept { get; private set; } = new("Kept");

    /// <summary>The scenes in which objects are searched.</summary>
    internal static List<Scene> All { get; } = [Current, Kept];

    /// <summary>Loads a scene that replaces all others or is added to them.</summary>
    public static void Load(string name, bool additive = false)
    {
        if (Exists(name))
            Requests.Enqueue(new Request(new SceneLoad(name, additive), null));
        else
            EngineLog.Error($"There is no scene '{name}'.");
    }

    /// <summary>Reads the scene's files in the background. Returns null when there is no such scene.</summary>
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

    /// <summary>Step 4 of the frame: executes the requests.</summary>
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

    /// <summary>
    /// Step 7 of the frame: sets <see cref="SceneLoad.IsDone"/>, because the components of new scenes were started.
    /// </summary>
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

    /// <summary>Destroys everything at the end of the program.</summary>
    internal static void Clear()
    {
        // Code that waits for a scene must be informed that it will not be loaded.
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
        // The new scene is read before the old ones are unloaded. If that fails, the player still sees the old ones.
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
