using System.IO;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Loads any object by its resource path, whether it lies in the program's resources or in a bundle.</summary>
public class NResources : GenericSingleton<NResources>
{
    public const string StreamingAssetsListing = "AllStreamingAssetsFiles";
    public const string AssetBundlesListing = "AllAssetBundlesFiles";

    private HashSet<string>? streamingAssetsFiles;

    /// <summary>Raised with the bundle's name and the path, before that bundle is searched.</summary>
    public static event Action<string, string>? OnTryLoadAsset;

    /// <summary>Lets content files refer to files in any bundle.</summary>
    [ExecuteOnAppInitialization(160)]
    public static void Initialize() => Platform.Content.Wanted = static path =>
    {
        if (AppInitializer.AmIOnMainThread && path != AssetBundlesListing)
            ResolveInAssetBundle(path);
    };

    /// <summary>
    /// Loads the template, a component of it, or the data asset at the path. A missing file is reported in the log.
    /// </summary>
    public static T? Load<T>(string path)
        where T : class
    {
        var found = Load<T>(GetAssetSource(path));
        if (found == null)
            MissingContent.Report(typeof(T).Name, path);
        return found;
    }

    public static T? Load<T>(AssetSource source)
        where T : class =>
        !source.IsValid ? null
        : source.LoadFromResources ? Platform.Content.Load<T>(source.Path!)
        : AssetBundleManager.GetBundle(source.BundleName!).LoadAsset<T>(source.Path!);

    public static bool IsValid(string path) => GetAssetSource(path).IsValid;

    /// <summary>Returns where the file lies. The path may include the file's extension.</summary>
    public static AssetSource GetAssetSource(string path)
    {
        if (Platform.Content.IsBuiltIn(path))
            return new AssetSource(path);
        var plain = Path.ChangeExtension(path, null);
        return plain != path && Platform.Content.IsBuiltIn(plain) ? new AssetSource(plain) : ResolveInAssetBundle(path);
    }

    /// <summary>Loads the bundles that may contain the file one after the other, until one has it.</summary>
    public static AssetSource ResolveInAssetBundle(string path) =>
        !AssetBundleManager.SimulationMode
        && AssetBundleDatabase.Instance.BundlesThatMayHold(path).FirstOrDefault(name => Holds(name, path)) is { } bundle
            ? new AssetSource(path, bundle)
            : default;

    public bool StreamingAssetsContainFile(string path)
    {
        streamingAssetsFiles ??= new HashSet<string>(
            (Platform.Content.Load<string>(StreamingAssetsListing) ?? "").Split('\r', '\n'), StringComparer.OrdinalIgnoreCase);
        return streamingAssetsFiles.Contains(path);
    }

    private static bool Holds(string bundle, string path)
    {
        OnTryLoadAsset?.Invoke(bundle, path);
        return AssetBundleManager.GetBundle(bundle).Contains(path);
    }
}
