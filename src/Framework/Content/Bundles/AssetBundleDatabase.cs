/*
 * Parses the bundle listing once, in the constructor, and indexes its paths for the lookups. Files
 * are found with or without their extension, scenes by bare file name, both ignoring case. An
 * empty listing only logs an error, but a miscounted one makes the constructor throw.
 */
using System.IO;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Finds the bundle of a file, by the list from which the bundles were packed.</summary>
public sealed class AssetBundleDatabase : GenericSingleton<AssetBundleDatabase>
{
    private readonly Dictionary<string, List<string>> bundlesByPath = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, string> bundlesByScene = new(StringComparer.OrdinalIgnoreCase);

    public AssetBundleDatabase()
    {
        AssetBundles = [.. AssetBundleInfo.Parse(Platform.Content.Load<string>(NResources.AssetBundlesListing) ?? "")];
        if (AssetBundles.Count == 0)
            EngineLog.Error("Passed assets are empty!");
        foreach (var bundle in AssetBundles)
        {
            foreach (var path in bundle.Paths)
                Note(bundle.Name, path);
        }
    }

    public IReadOnlyList<AssetBundleInfo> AssetBundles { get; }

    public string? GetAssetBundleForScene(string sceneName)
    {
        ArgumentException.ThrowIfNullOrWhiteSpace(sceneName);
        return bundlesByScene.GetValueOrDefault(sceneName);
    }

    /// <summary>Returns the bundles that contain the file or one of its parent folders, the closest match first.</summary>
    public IEnumerable<string> BundlesThatMayHold(string path)
    {
        // Folder keys keep their final slash: "a/b/c" is followed by "a/b/", then "a/", then "".
        // The search leaves out the last character, or "a/b/" would find its own slash and never
        // get shorter.
        for (var key = path; key != ""; key = key[..(key.AsSpan(0, key.Length - 1).LastIndexOf('/') + 1)])
        {
            foreach (var bundle in bundlesByPath.GetValueOrDefault(key)?.Order(StringComparer.Ordinal).ToList() ?? [])
                yield return bundle;
        }
    }

    private void Note(string bundle, string path)
    {
        // "ui/icon.png" is also stored as "ui/icon". Distinct keeps a path without extension from
        // listing its bundle twice.
        foreach (var key in new[] { path, Path.ChangeExtension(path, null) }.Distinct())
            (bundlesByPath[key] = bundlesByPath.GetValueOrDefault(key) ?? []).Add(bundle);
        // The first bundle listed keeps a scene name, even if the folders differ.
        if (path.EndsWith(".scene", StringComparison.OrdinalIgnoreCase) && Path.GetFileNameWithoutExtension(path) is var scene
            && !bundlesByScene.TryAdd(scene, bundle))
        {
            EngineLog.Error("Scene already exists : " + scene);
        }
    }
}
