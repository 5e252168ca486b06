using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Gives access to bundles and raw files by name, whether they are shipped, cached or loose files.</summary>
public static class AssetBundleManager
{
    /// <summary>The folder of the loose raw files.</summary>
    public const string RawFolder = "Raw/";

    private static readonly Dictionary<string, AssetBundleWrapper> assetBundles = [];
    private static bool? simulationMode;
    private static bool initialized;

    public static ContentPaths Paths { get; } = new("AssetBundles", "");
    public static ContentPaths RawPaths { get; } = new("RawFiles", "Raw/");

    /// <summary>
    /// When true, everything counts as part of the program and is read from loose files. This is the case unless the content was
    /// packed.
    /// </summary>
    public static bool SimulationMode
    {
        get => simulationMode ?? !Platform.Content.IsBuiltIn(NResources.StreamingAssetsListing);
        set
        {
            if (value != SimulationMode)
                UnloadAllLoadedBundles();
            simulationMode = value;
        }
    }

    public static IReadOnlyDictionary<string, AssetBundleWrapper> AssetBundles => assetBundles;

    /// <summary>Returns the wrapper of a bundle without loading the bundle.</summary>
    public static AssetBundleWrapper GetBundle(string name)
    {
        if (!initialized && !SimulationMode)
        {
            CompressedBundles.UnpackIfNeeded();
            initialized = true;
        }
        if (!assetBundles.TryGetValue(name, out var wrapper))
            assetBundles[name] = wrapper = new AssetBundleWrapper(name);
        return wrapper;
    }

    public static bool LoadBundle(string name) => GetBundle(name).LoadBundle();

    public static string GetAssetBundlePath(string name) =>
        SimulationMode ? ""
        : !Paths.IsEmbedded(name) ? Paths.GetLocalPathForRemoteBundle(name)
        : AssetBundleConfiguration.I?.Find(name) is { IsCompressedOnAndroid: true } ? CompressedBundles.GetCachedBundlePath(name)
        : Paths.GetEmbeddedPath(name);

    /// <summary>
    /// Returns the content of a raw file, or null when it doesn't exist. A folder of loose files is returned as the archive that
    /// packing would make of it.
    /// </summary>
    public static byte[]? LoadRawFile(string path) =>
        SimulationMode ? ReadLoose(RawFolder + path)
        : RawPaths.IsEmbedded(path) ? StreamingAssetsUtil.LoadFile(RawPaths.GetEmbdeddedPathRelativeToStreamingAssets(path))
        : NCache.TryReadURL(RawPaths.GetUrl(path), ContentPaths.Version, out var bytes) ? bytes
        : null;

    public static void Unload(string name, bool withObjects)
    {
        if (assetBundles.Remove(name, out var wrapper))
            wrapper.Unload(withObjects);
    }

    public static void UnloadAllLoadedBundles()
    {
        foreach (var name in assetBundles.Keys.ToList())
            Unload(name, withObjects: false);
    }

    private static byte[]? ReadLoose(string root)
    {
        var files = Platform.Content.Files
            .Where(file => file.Path.Equals(root, StringComparison.OrdinalIgnoreCase)
                || file.Path.StartsWith(root + "/", StringComparison.OrdinalIgnoreCase))
            .ToList();
        return files switch
        {
            [] => null,
            [var single] when single.Path.Length == root.Length => single.ReadBytes(),
            _ => BundleWriter.Write(files.Select(file => (file.Path[(root.Length + 1)..] + file.Extension, file.ReadBytes()))),
        };
    }
}
