using System.IO;
using System.Linq;
using System.Reflection;

namespace Gloamcraft.Platform;

/// <summary>
/// Provides the files of the content folder by their resource paths. A resource path is relative to the folder, has no extension
/// and ignores case.
/// </summary>
public static class Content
{
    private static readonly System.Threading.Lock Opening = new();
    private static volatile ContentStore? store;

    /// <summary>Raised for each error in a file. Errors are also logged.</summary>
    public static event Action<ContentFault>? Faulty
    {
        add => ContentStore.Faulty += value;
        remove => ContentStore.Faulty -= value;
    }

    /// <summary>Raised when the open folders are closed. Code that caches loaded objects must drop them.</summary>
    public static event Action? Replaced;

    /// <summary>Called with the path of a missing file, so that the bundle that contains it can be mounted.</summary>
    public static Action<string>? Wanted { get; set; }

    internal static ContentStore Store => store ?? OpenOnce();

    /// <summary>
    /// Opens folders in place of the current ones. If several folders contain the same file, the last one is used. By default,
    /// the folder "content" next to the program or above it is opened at the first access.
    /// </summary>
    public static void Open(params string[] folders) => Open(folders.Length > 0 ? folders : FindFolder());

    /// <summary>
    /// Returns the resource or null. Repeated calls return the same object. If there are several files with the same path, the
    /// type determines which one is used.
    /// </summary>
    public static T? Load<T>(string path) where T : class => (T?)Load(path, typeof(T));

    public static object? Load(string path, Type type) => string.IsNullOrEmpty(path) ? null : Store.Load(path, type);

    /// <summary>Returns all resources of this type in a folder and its subfolders.</summary>
    public static List<T> LoadAll<T>(string folder) where T : class =>
        [.. Store.List(folder).Select(path => Store.Load(path, typeof(T))).OfType<T>()];

    public static bool Exists(string path) => Store.Contains(path);

    /// <summary>Returns whether the file is in the content folder itself and not in a bundle.</summary>
    public static bool IsBuiltIn(string path) => Store.Has(path);

    /// <summary>Returns the sorted resource paths in a folder and its subfolders.</summary>
    public static IReadOnlyList<string> List(string folder) => Store.List(folder);

    /// <summary>The files of the content folder and of all mounted bundles.</summary>
    public static IEnumerable<ContentFile> Files => Store.EntriesWithMounted.Select(entry => entry.File);

    /// <summary>
    /// Copies a scene object with its descendants, a component with its object, a data asset or a record. The current values of
    /// the authored fields are copied. Without a parent, a copied object becomes a root of the current scene.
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

    /// <summary>Unloads all resources that aren't used.</summary>
    public static IOperation ReleaseUnused() => Store.ReleaseUnused();

    /// <summary>
    /// Loads every file and runs the rules on the resulting objects. Returns the errors in the order of the files.
    /// </summary>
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

    /// <summary>Adds a rule that <see cref="Check"/> runs on every loaded object.</summary>
    public static void AddRule(ContentRule rule) => ContentRules.Add(rule);

    /// <summary>Adds an assembly whose classes can be used in content files.</summary>
    public static void AddAssembly(Assembly assembly) => ContentTypes.Add(assembly);

    /// <summary>Adds another attribute that allows files to set private fields of records.</summary>
    public static void AddFieldMark(Type attribute) => Authoring.AddMark(attribute);

    /// <summary>Adds support for a file format: the type of its objects, its extensions and a function that reads it.</summary>
    public static void AddLoader(Type type, string[] extensions, Func<ContentFile, object?> load) =>
        ContentStore.AddLoader(type, extensions, load);

    internal static bool HasScene(string name) => Store.FindScene(name) != null;

    /// <summary>Parses a scene's file in advance. It may be called on any thread.</summary>
    internal static void Prepare(string sceneName) => Store.FindScene(sceneName)?.Root();

    /// <summary>Returns an object with the scene's roots as its children, or null when the file can't be read.</summary>
    internal static SceneObject? LoadScene(string name) =>
        Store.FindScene(name) is { } entry ? Store.LoadScene(entry) : null;

    /// <summary>Creates all objects before the first of them is initialised.</summary>
    internal static void BuildScene(SceneObject template, Scene scene)
    {
        var originals = new List<SceneObject>();
        for (var i = 0; i < template.Transform.ChildCount; i++)
            originals.Add(template.Transform.GetChild(i).Owner!);
        var roots = Cloner.CopyTrees(originals);
        foreach (var root in roots)
            scene.Add(root.Transform);
        SceneObject.ActivateTrees(roots);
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
            SceneObject.ActivateTrees([copy]);
        return copy;
    }

    /// <summary>
    /// Returns the index of the component without those that are about to be destroyed, because these aren't copied.
    /// </summary>
    private static int IndexOf(SceneObject owner, Component component) =>
        owner.Components.Where(other => !other.IsMarked).TakeWhile(other => other != component).Count();

    /// <summary>Closes the folders. The next access opens the default one.</summary>
    public static void Close() => Replace(null);

    private static ContentStore OpenOnce()
    {
        lock (Opening)
            return store ?? Open(FindFolder());
    }

    // The store is only published when all files are indexed, because several threads may access it at the same time.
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
        var former = store;
        store = next;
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
