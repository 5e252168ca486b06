using System.IO;
using System.IO.Compression;
using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// A file or folder with many resources. If they refer to resources that aren't in the bundle, these are loaded from the content
/// folder.
/// </summary>
public sealed class Bundle : EngineObject
{
    private readonly ContentStore store = new(Content.Store);
    private ZipArchive? archive;

    private Bundle(string name) => Name = name;

    /// <summary>Opens a file or folder. Returns null when it can't be read.</summary>
    public static Bundle? Open(string path)
    {
        var bundle = new Bundle(Path.GetFileNameWithoutExtension(path));
        try
        {
            if (Directory.Exists(path))
                bundle.store.AddFolder(path, bundle.Name + "/");
            else
                bundle.Read(File.OpenRead(path));
            return bundle;
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The bundle '{path}' cannot be read: {error.Message}");
            return null;
        }
    }

    public static Bundle? Open(byte[] bytes)
    {
        var bundle = new Bundle("bundle");
        try
        {
            bundle.Read(new MemoryStream(bytes, writable: false));
            return bundle;
        }
        catch (InvalidDataException error)
        {
            EngineLog.Error($"A bundle of {bytes.Length} bytes cannot be read: {error.Message}");
            return null;
        }
    }

    /// <summary>The path may also be a name without a folder, or end with ".asset".</summary>
    public bool Contains(string path) => Resolve(path) != null;

    public T? Load<T>(string path) where T : class => (T?)Load(path, typeof(T));

    public object? Load(string path, Type type) => Resolve(path) is { } known ? store.Load(known, type) : null;

    public List<T> LoadAll<T>() where T : class =>
        [.. store.List("").Select(path => store.Load(path, typeof(T))).OfType<T>()];

    /// <summary>
    /// Makes the files available to all code, as if they were in the content folder. This ends when the bundle is unloaded.
    /// </summary>
    public void Mount() => Content.Store.Mount(store);

    /// <summary>Closes the bundle, and optionally destroys its objects.</summary>
    public void Unload(bool withObjects)
    {
        Content.Store.Unmount(store);
        store.Close(withObjects);
        archive?.Dispose();
        archive = null;
        DestroyNow(this);
    }

    private string? Resolve(string path)
    {
        CheckAlive();
        var plain = Path.ChangeExtension(path, null);
        return store.Has(path) ? path : store.Has(plain) ? plain : store.FindByName(plain);
    }

    private void Read(Stream stream)
    {
        archive = new ZipArchive(stream, ZipArchiveMode.Read);
        foreach (var entry in archive.Entries)
        {
            if (!entry.FullName.EndsWith('/'))
                store.Add(entry.FullName.Replace('\\', '/'), $"{Name}/{entry.FullName}", () => Read(entry));
        }
    }

    private byte[] Read(ZipArchiveEntry entry)
    {
        // Archives don't support reading several entries at the same time.
        lock (store)
        {
            using var source = entry.Open();
            var target = new MemoryStream();
            source.CopyTo(target);
            return target.ToArray();
        }
    }
}
