/*
 * Indexes content files by path without extension and turns them into objects when they are first
 * requested. Add fills both indexes, Load chooses among the entries of a path by the requested
 * type, and Obtain creates the object with a registered loader or from XML and caches it in its
 * entry. Templates and data assets load the files that they name through the same store, so Load
 * and Obtain are entered again while an outer object is still being made. A path that this store
 * doesn't have is passed on to the store that Next returns.
 */
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>
/// The files of a folder or bundle by resource path. All files are indexed when the store is opened, so a path can't refer to a
/// file outside the folder. Files that a bundle doesn't contain are searched in the next store.
/// </summary>
internal sealed partial class ContentStore(ContentStore? fallback = null)
{
    /// <summary>
    /// The declared type lets Offers reject a file by its extension before anything is loaded.
    /// </summary>
    private static readonly Dictionary<string, (Type Type, Func<ContentFile, object?> Load)> Loaders = [];
    /// <summary>
    /// The keys are weak, so being listed here doesn't keep a resource in memory.
    /// </summary>
    private static readonly ConditionalWeakTable<object, object> Resources = [];

    /// <summary>
    /// The thread that holds this lock can enter it again, which Load needs when a file that is
    /// being read refers to another one.
    /// </summary>
    private readonly Lock guard = new();
    /// <summary>
    /// Files that differ only in their extension share a list: "ui/door.png" and "ui/door.xml" are
    /// both under "ui/door". Add leaves no list empty, and FindByName relies on that when it takes
    /// the first item.
    /// </summary>
    private readonly Dictionary<string, List<ContentEntry>> entries = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, ContentEntry> scenes = new(StringComparer.OrdinalIgnoreCase);

    static ContentStore() => RenderingLoaders.Register();

    /// <summary>Raised for each error in addition to the log entry.</summary>
    public static event Action<ContentFault>? Faulty;

    /// <summary>
    /// This is evaluated anew on each enumeration and reads the live dictionary, so entries can't
    /// be added while a caller iterates over it.
    /// </summary>
    public IEnumerable<ContentEntry> Entries => entries.Values.SelectMany(same => same);

    public static void AddLoader(Type type, string[] extensions, Func<ContentFile, object?> load)
    {
        foreach (var extension in extensions)
            Loaders[extension.ToLowerInvariant()] = (type, load);
    }

    public static void Report(ContentFault fault)
    {
        // Subscribers run on the reporting thread, which holds the store's lock when the fault
        // comes from Obtain.
        Faulty?.Invoke(fault);
        EngineLog.Error(fault.ToString());
    }

    /// <summary>Returns whether the object was loaded from a file. Such objects are shared instead of copied.</summary>
    public static bool IsResource(object value) => Resources.TryGetValue(value, out _);

    public void AddFolder(string folder, string displayRoot)
    {
        // The files are read later, so their paths must not depend on the current directory.
        folder = Path.GetFullPath(folder);
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            // For the folder "/game/content", the file "/game/content/ui/door.png" becomes
            // "ui/door.png". The display root is put in front without a separator and has to bring
            // its own.
            var relative = Path.GetRelativePath(folder, file).Replace('\\', '/');
            Add(relative, displayRoot + relative, () => File.ReadAllBytes(file), file);
        }
    }

    public void Add(string relative, string displayName, Func<byte[]> read, string? diskPath = null)
    {
        // "Caves/Deep.SCENE" is split into the path "Caves/Deep" and the extension ".scene". The
        // path isn't normalized here, so it must already use forward slashes to be found by the
        // lookups.
        var extension = Path.GetExtension(relative).ToLowerInvariant();
        var path = relative[..^extension.Length];
        var entry = new ContentEntry(new ContentFile(path, extension, displayName, read, diskPath));
        if (!entries.TryGetValue(path, out var same))
            entries[path] = same = [];
        // Files of later folders replace those of earlier ones.
        same.RemoveAll(other => other.File.Extension == extension);
        // Load tries entries in this order, so a file that replaces another one moves to the end.
        same.Add(entry);
        // Of scenes with the same name in different folders, the last one is found by name. The
        // others can still be found by path.
        if (extension == ".scene")
            scenes[entry.File.Name] = entry;
    }

    public bool Contains(string path) => Has(path) || Next(path)?.Contains(path) == true;

    /// <summary>Only searches this store and no others.</summary>
    public bool Has(string path) => entries.ContainsKey(Normalize(path));

    /// <summary>Returns the path of the resource with this name, or null.</summary>
    public string? FindByName(string name) =>
        entries.Values.Select(same => same[0].File).FirstOrDefault(file =>
            file.Name.Equals(name, StringComparison.OrdinalIgnoreCase))?.Path;

    public IReadOnlyList<string> List(string folder)
    {
        // The added slash keeps "ui" from matching "uikit/door". An empty folder lists all paths,
        // and subfolders are included.
        var start = Normalize(folder);
        start = start == "" ? "" : start + "/";
        var found = entries.Keys.Where(path => path.StartsWith(start, StringComparison.OrdinalIgnoreCase)).ToList();
        found.Sort(StringComparer.OrdinalIgnoreCase);
        return found;
    }

    public object? Load(string path, Type type)
    {
        lock (guard)
        {
            if (entries.TryGetValue(Normalize(path), out var same))
            {
                foreach (var entry in same)
                {
                    // An entry that fails to load or has the wrong type doesn't end the search,
                    // because another extension may fit.
                    if (Offers(entry, type) && As(type, Obtain(entry, type)) is { } found)
                        return found;
                }
            }
        }
        // A path in this store hides the same path in the next one, even if none of its files fits
        // the type.
        return Has(path) ? null : Next(path)?.Load(path, type);
    }

    /// <summary>
    /// Returns a template that another file uses. It is null while the template itself is being created, which means that it
    /// contains itself.
    /// </summary>
    public SceneObject? LoadTemplate(string path)
    {
        // If A uses B and B uses A, the second request for A arrives while A is marked as
        // building. It gets null instead of recursing endlessly.
        if (entries.TryGetValue(Normalize(path), out var same))
            return same.Exists(entry => entry.IsBuilding) ? null : Load(path, typeof(SceneObject)) as SceneObject;
        return Next(path)?.LoadTemplate(path);
    }

    public ContentEntry? FindScene(string name) =>
        scenes.GetValueOrDefault(name)
        ?? (entries.TryGetValue(Normalize(name), out var same) ? same.Find(entry => entry.File.Extension == ".scene") : null)
        ?? FindMountedScene(name);

    /// <summary>Returns an object with the scene's roots as its children.</summary>
    public SceneObject? LoadScene(ContentEntry entry)
    {
        lock (guard)
            return Obtain(entry, typeof(object)) as SceneObject;
    }

    /// <summary>Loads every file, so that all errors are reported.</summary>
    public void LoadEverything()
    {
        // Sorting gives the reports a stable order. The lock is taken for each file separately, so
        // other threads can load in between.
        foreach (var entry in Entries.OrderBy(entry => entry.File.DisplayName, StringComparer.OrdinalIgnoreCase))
        {
            lock (guard)
                Obtain(entry, typeof(object));
        }
    }

    private static string Normalize(string path) => path.Replace('\\', '/').Trim('/');

    private static bool Offers(ContentEntry entry, Type type)
    {
        // Every file can be read as bytes or text, and a request for any object accepts whatever
        // the file contains.
        if (type == typeof(object) || type == typeof(byte[]) || type == typeof(string))
            return true;
        if (!entry.IsXml)
            return Loaders.TryGetValue(entry.File.Extension, out var loader) && type.IsAssignableFrom(loader.Type);
        if (entry.File.Extension == ".scene" || entry.RootName is not { } name)
            return false;
        // Whether the template's root really has the requested component is only known after
        // loading, and is checked by As.
        return IsTemplate(name)
            ? type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type)
            : ContentTypes.Find(name, type, out _) != null;
    }

    private static bool IsTemplate(string rootName) => rootName.Equals("Object", StringComparison.OrdinalIgnoreCase);

    /// <summary>If a component type is requested, returns this component of the template's root.</summary>
    private static object? As(Type type, object? value) =>
        value is SceneObject template && typeof(Component).IsAssignableFrom(type) ? template.GetComponent(type)
        : type.IsInstanceOfType(value) ? value : null;

    /// <summary>
    /// The caller must hold the lock. Bytes and text bypass the cached object.
    /// </summary>
    private object? Obtain(ContentEntry entry, Type type)
    {
        if (type == typeof(byte[]))
            return entry.File.ReadBytes();
        if (type == typeof(string))
            return entry.File.ReadText();
        // This may be an object whose fields are still being set. Files that refer to each other
        // depend on it.
        if (entry.Value is { } known)
            return known;
        try
        {
            var made = entry.IsXml ? MakeFromXml(entry, type) : MakeWithLoader(entry);
            if (made != null && made is not string)
                Resources.AddOrUpdate(made, made);
            // A null result isn't remembered as a failure, so the next request tries again.
            return entry.Value = made;
        }
        catch (Exception error)
        {
            Report(new ContentFault(entry.File.DisplayName, 0, error.Message));
            return null;
        }
        finally
        {
            // This must also happen after an error, or the template would later be taken for one
            // that contains itself.
            entry.IsBuilding = false;
            entry.ForgetText();
        }
    }

    private static object? MakeWithLoader(ContentEntry entry)
    {
        if (!Loaders.TryGetValue(entry.File.Extension, out var loader))
            return null;
        var made = loader.Load(entry.File);
        if (made is EngineObject { Name: "" } unnamed)
            unnamed.Name = entry.File.Name;
        return made;
    }

    private object? MakeFromXml(ContentEntry entry, Type type)
    {
        if (entry.Root() is not { } root)
            return null;
        // The mark must be set before the objects are built, because building loads the templates
        // that the file names.
        entry.IsBuilding = true;
        var name = entry.File.Name;
        var objects = new TemplateReader(this, entry.File.DisplayName);
        if (entry.File.Extension == ".scene" || IsTemplate(root.Name.LocalName))
        {
            var template = entry.File.Extension == ".scene" ? objects.BuildScene(root, name) : objects.Build(root, name);
            // The object is published before its fields are set, so a field that names this same
            // file gets this object and doesn't start a second build.
            entry.Value = template;
            objects.SetFields();
            return template;
        }
        var reader = new ElementReader(this, entry.File.DisplayName);
        // The requested type also decides between classes with the same short name.
        if (ContentTypes.Find(root.Name.LocalName, type, out var fault) is not { } actual)
        {
            reader.Report(root, fault!);
            return null;
        }
        var data = Authoring.Create(actual);
        entry.Value = data;
        if (data is EngineObject asset)
            asset.Name = name;
        reader.SetFields(data, root);
        (data as EngineObject)?.EngineFieldsSet();
        return data;
    }
}
