using System.Globalization;
using System.IO;

namespace Gloamcraft.Framework;

/// <summary>
/// The paths of one kind of content (bundles or raw files) in the program's package, on the network and in the cache.
/// </summary>
public sealed class ContentPaths(string embeddedFolder, string remoteFolder)
{
    public const string ManifestName = "manifest.json";

    /// <summary>
    /// The version of the content. The settings may announce a newer one while the program runs, but files must go on matching
    /// the manifest that is in use.
    /// </summary>
    public static int Version => CdnManifestFetcher.ManifestVersion ?? VersionSettings.Instance.AssetBundlesVersion;

    private static string Address => AssetBundleConfiguration.I?.CDNAddress ?? "";

    /// <summary>The name of the network folder with this operating system's content.</summary>
    public string GetPlatformName() => OperatingSystem.IsMacOS() ? "StandaloneOSXUniversal" : "StandaloneWindows";

    /// <summary>Returns the path below the network's address. It contains {0} in place of the version.</summary>
    public string GetRemotePath(string name, string platform) => $"AssetBundles/{{0}}/{platform}/{remoteFolder}{name}";

    /// <summary>Returns the full address, which contains {0} in place of the version.</summary>
    public string GetVersionedUrl(string name) => Address + GetRemotePath(name, GetPlatformName());

    public string GetUrl(string name) => WithVersion(GetVersionedUrl(name), Version);

    public string GetManifestUrl(int version) => WithVersion(GetVersionedUrl(ManifestName), version);

    public string GetEmbdeddedPathRelativeToStreamingAssets(string name, int? version = null) =>
        WithVersion($"{embeddedFolder}/{{0}}/{name}", version ?? AssetBundleConfiguration.I?.EmbeddedVersion ?? 0);

    public string GetEmbeddedPath(string name) =>
        Path.Combine(NApplication.StreamingAssetsPath, GetEmbdeddedPathRelativeToStreamingAssets(name));

    public string GetLocalPathForRemoteBundle(string name) => NCache.UrlToAbsoluteCachePath(GetUrl(name), Version) ?? "";

    public bool IsEmbedded(string name) =>
        AssetBundleManager.SimulationMode
        || NResources.Instance.StreamingAssetsContainFile(GetEmbdeddedPathRelativeToStreamingAssets(name));

    public bool IsInCache(string name) => NCache.IsCachedURL(GetUrl(name), Version);

    public bool IsCachedOrEmbedded(string name) => IsEmbedded(name) || IsInCache(name);

    public static string WithVersion(string pattern, int version) =>
        pattern.Replace("{0}", version.ToString(CultureInfo.InvariantCulture));
}
