using System.Globalization;
using System.IO;

namespace Gloamcraft.Framework;

/// <summary>
/// Where one kind of content, bundles or raw files, lies: in the program's package, on the network, in the cache.
/// </summary>
public sealed class ContentPaths(string embeddedFolder, string remoteFolder)
{
    public const string ManifestName = "manifest.json";

    /// <summary>
    /// Settings may name a newer version in mid-run, but files must go on matching the manifest that is in force.
    /// </summary>
    public static int Version => CdnManifestFetcher.ManifestVersion ?? VersionSettings.Instance.AssetBundlesVersion;

    private static string Address => AssetBundleConfiguration.I?.CDNAddress ?? "";

    /// <summary>The folder of this system's content on the network.</summary>
    public string GetPlatformName() => OperatingSystem.IsMacOS() ? "StandaloneOSXUniversal" : "StandaloneWindows";

    /// <summary>Below the network's address, with {0} for the version.</summary>
    public string GetRemotePath(string name, string platform) => $"AssetBundles/{{0}}/{platform}/{remoteFolder}{name}";

    /// <summary>With {0} for the version.</summary>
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
