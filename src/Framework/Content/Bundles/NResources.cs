using System.IO;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>The one way to load an object by its resource path, wherever it lives.</summary>
public class NResources : GenericSingleton<NResources>
{
    public const string StreamingAssetsListing = "AllStreamingAssetsFiles";
    public const string AssetBundlesListing = "AllAssetBundlesFiles";

    private HashSet<string>? streamingAssetsFiles;

    /// <summary>With the bundle's name and the path, before that bundle is searched.</summary>
    public static event Action<string, string>? OnTryLoadAsset;

    /// <summary>From now on what one file names may lie in any bundle.</summary>
    [ExecuteOnAppInitialization(160)]
    public static void Initialize() => Platform.Content.Wanted = static path =>
    {
        if (AppInitializer.AmIOnMainThread && path != AssetBundlesListing)
            ResolveInAssetBundle(path);
    };

    /// <summary>The template, its component, or the data asset at the path. When there is none, that is reported.</summary>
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

    /// <summary>The path may have its file's extension.</summary>
    public static AssetSource GetAssetSource(string path)
    {
        if (Platform.Content.IsBuiltIn(path))
            return new AssetSource(path);
        var plain = Path.ChangeExtension(path, null);
        return plain != path && Platform.Content.IsBuiltIn(plain) ? new AssetSource(plain) : ResolveInAssetBundle(path);
    }

    /// <summary>Loads one bundle after the other, until one has it.</summary>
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
