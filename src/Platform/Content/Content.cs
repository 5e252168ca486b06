using System.IO;
using System.Linq;
using System.Reflection;

namespace Gloamcraft.Platform;

/// <summary>
/// Everything under content/, by resource path: the file's path below it without extension, in any letter case.
/// </summary>
public static class Content
{
    private static readonly System.Threading.Lock Opening = new();
    private static volatile ContentStore? store;

    /// <summary>Raised for each fault in a file, which is logged as well.</summary>
    public static event Action<ContentFault>? Faulty
    {
        add => ContentStore.Faulty += value;
        remove => ContentStore.Faulty -= value;
    }

    /// <summary>Raised when open folders are given up. Whoever keeps what came out of them drops it.</summary>
    public static event Action? Replaced;

    /// <summary>Told of a path that is nowhere, so that it can mount the bundle that has it.</summary>
    public static Action<string>? Wanted { get; set; }

    internal static ContentStore Store => store ?? OpenOnce();

    /// <summary>
    /// Indexes the files of these folders in place of those before; a later folder's files win. Without folders, and without
    /// a call, the folder "content" beside the program or above it is used.
    /// </summary>
    public static void Open(params string[] folders) => Open(folders.Length > 0 ? folders : FindFolder());

    /// <summary>The same object every time; null when there is none. T chooses between files of one path.</summary>
    public static T? Load<T>(string path) where T : class => (T?)Load(path, typeof(T));

    public static object? Load(string path, Type type) => string.IsNullOrEmpty(path) ? null : Store.Load(path, type);

    /// <summary>Everything of the type in a folder and below it.</summary>
    public static List<T> LoadAll<T>(string folder) where T : class =>
        [.. Store.List(folder).Select(path => Store.Load(path, typeof(T))).OfType<T>()];

    public static bool Exists(string path) => Store.Contains(path);

    /// <summary>In the content folder itself, and not in a bundle.</summary>
    public static bool IsBuiltIn(string path) => Store.Has(path);

    /// <summary>Resource paths of a folder and below it, sorted.</summary>
    public static IReadOnlyList<string> List(string folder) => Store.List(folder);

    /// <summary>The files behind them, as they are, and those of mounted bundles.</summary>
    public static IEnumerable<ContentFile> Files => Store.EntriesWithMounted.Select(entry => entry.File);

    /// <summary>
    /// A copy of a scene object with its tree, of a component (with its object), a data asset or a record: authored fields as
    /// they are now. Without a parent the copy of an object becomes a root of the current scene.
    /// </summary>
    public static T Clone<T>(T original, Transform? parent = null, bool keepWorldPlacement = false) where T : class
    {
        switch (original)
        {
            case Component component:
                var owner = component.SceneObject;
                var copy = Instantiate(owner, parent, keepWorldPlacement);
                return component is Transform ? (T)(object)copy.Transform : (T)(object)copy.Components[IndexOf(owner, component)];
            case SceneObject sceneObject:
                return (T)(object)Instantiate(sceneObject, parent, keepWorldPlacement);
            default:
                return (T)Cloner.CopyData(original);
        }
    }

    /// <summary>Drops what nobody refers to.</summary>
    public static IOperation ReleaseUnused() => Store.ReleaseUnused();

    /// <summary>Loads every file, and asks the rules about what came of them; the faults, in order of the files.</summary>
    public static IReadOnlyList<ContentFault> Check()
    {
        var faults = new List<ContentFault>();
        void Collect(ContentFault fault) => faults.Add(fault);
        Faulty += Collect;
        ContentTypes.Check();
        ContentRules.NotePlaces(true);
        Store.LoadEverything();
        ContentRules.Ask(Store.Entries);
        ContentRules.NotePlaces(false);
        Faulty -= Collect;
        return [.. faults.OrderBy(fault => fault.File, StringComparer.OrdinalIgnoreCase)];
    }

    /// <summary>Adds a rule for <see cref="Check"/> to ask about every loaded object.</summary>
    public static void AddRule(ContentRule rule) => ContentRules.Add(rule);

    /// <summary>Classes named in files come from these assemblies.</summary>
    public static void AddAssembly(Assembly assembly) => ContentTypes.Add(assembly);

    /// <summary>Another attribute that marks private fields of records as set by files.</summary>
    public static void AddFieldMark(Type attribute) => Authoring.AddMark(attribute);

    /// <summary>Teaches the reader a kind of file: the type it gives, its extensions, how to read it.</summary>
    public static void AddLoader(Type type, string[] extensions, Func<ContentFile, object?> load) =>
        ContentStore.AddLoader(type, extensions, load);

    internal static bool HasScene(string name) => Store.FindScene(name) != null;

    /// <summary>Reads a scene's file ahead of time; for any thread.</summary>
    internal static void Prepare(string sceneName) => Store.FindScene(sceneName)?.Root();

    /// <summary>One object with the scene's roots below it; null when the file cannot be read.</summary>
    internal static SceneObject? LoadScene(string name) =>
        Store.FindScene(name) is { } entry ? Store.LoadScene(entry) : null;

    /// <summary>All objects are built before the first of them wakes.</summary>
    internal static void BuildScene(SceneObject template, Scene scene)
    {
        var originals = new List<SceneObject>();
        for (var i = 0; i < template.Transform.ChildCount; i++)
            originals.Add(template.Transform.GetChild(i).Owner!);
        var roots = Cloner.CopyTrees(originals);
        foreach (var root in roots)
            scene.Add(root.Transform);
        SceneObject.Enliven(roots);
    }

    private static SceneObject Instantiate(SceneObject original, Transform? parent, bool keepWorldPlacement)
    {
        var copy = Cloner.CopyTrees([original])[0];
        if (parent != null)
            copy.Transform.Attach(parent);
        else
            Scenes.Current.Add(copy.Transform);
        if (keepWorldPlacement)
            copy.Transform.WorldPlacement = original.Transform.WorldPlacement;
        if (parent?.Owner!.IsTemplate != true)
            SceneObject.Enliven([copy]);
        return copy;
    }

    /// <summary>Copies leave out components that are about to go.</summary>
    private static int IndexOf(SceneObject owner, Component component) =>
        owner.Components.Where(other => !other.IsMarked).TakeWhile(other => other != component).Count();

    /// <summary>The next use opens the program's own folder.</summary>
    public static void Close() => Replace(null);

    private static ContentStore OpenOnce()
    {
        lock (Opening)
            return store ?? Open(FindFolder());
    }

    // Nobody sees a store before its files are indexed: battles on several threads may ask first.
    private static ContentStore Open(IEnumerable<string> folders)
    {
        var opened = new ContentStore();
        Shader.ForgetNames();
        foreach (var folder in folders)
            opened.AddFolder(folder, Path.GetFileName(Path.TrimEndingDirectorySeparator(folder)) + "/");
        Replace(opened);
        return opened;
    }

    private static void Replace(ContentStore? next)
    {
        (var former, store) = (store, next);
        if (former != null)
            Replaced?.Invoke();
    }

    private static IEnumerable<string> FindFolder()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var content = Path.Combine(folder.FullName, "content");
            if (Directory.Exists(content))
                return [content];
        }
        EngineLog.Warning("There is no folder 'content' beside the program or above it.");
        return [];
    }
}
