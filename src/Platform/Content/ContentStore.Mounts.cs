using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>Mounted bundles, whose files are used like those of the content folder.</summary>
internal sealed partial class ContentStore
{
    /// <summary>The array is replaced and never changed, because other threads may read it.</summary>
    private volatile ContentStore[] mounted = [];

    public IEnumerable<ContentEntry> EntriesWithMounted => Entries.Concat(mounted.SelectMany(bundle => bundle.Entries));

    public void Mount(ContentStore bundle) => mounted = [.. mounted, bundle];

    public void Unmount(ContentStore bundle) => mounted = [.. mounted.Where(other => other != bundle)];

    /// <summary>Returns the store to search next when this one doesn't contain the path.</summary>
    private ContentStore? Next(string path)
    {
        if (fallback != null)
            return fallback;
        if (MountedWith(path) == null)
            Content.Wanted?.Invoke(Normalize(path));
        return MountedWith(path);
    }

    private ContentStore? MountedWith(string path)
    {
        foreach (var bundle in mounted)
        {
            if (bundle.Has(path))
                return bundle;
        }
        return null;
    }

    private ContentEntry? FindMountedScene(string name) =>
        mounted.Select(bundle => bundle.FindScene(name)).FirstOrDefault(scene => scene != null);
}
