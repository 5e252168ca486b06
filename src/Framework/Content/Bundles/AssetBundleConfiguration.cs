namespace Gloamcraft.Framework;

/// <summary>Lists the game's bundles and raw files, and says which of them are shipped with the program.</summary>
public sealed class AssetBundleConfiguration : SingletonDataAssetResources<AssetBundleConfiguration>
{
    [Authored] private string cdnAddress = "";
    [Authored] private int embeddedVersion;
    [Authored] private bool everythingIsEmbedded;
    [Authored] private List<Config> assetBundleConfigs = [];
    [Authored] private List<IgnoredDependency> ignoredDependencies = [];
    [Authored] private List<RawFileConfig> rawFilesConfig = [];

    /// <summary>The base address of the content network, which ends with a slash. The settings can replace it.</summary>
    public string CDNAddress
    {
        get => string.IsNullOrWhiteSpace(LocationSettings.Instance.CdnAddress)
            ? cdnAddress
            : LocationSettings.Instance.CdnAddress;
        set => cdnAddress = value;
    }

    /// <summary>The version of the content that is shipped with the program.</summary>
    public int EmbeddedVersion => embeddedVersion;

    /// <summary>True when all content is shipped with the program.</summary>
    public bool EverythingIsEmbedded
    {
        get => everythingIsEmbedded;
        set => everythingIsEmbedded = value;
    }

    public IReadOnlyList<Config> AssetBundleConfigs => assetBundleConfigs;
    public IReadOnlyList<RawFileConfig> RawFilesConfig => rawFilesConfig;

    public Config? Find(string bundleName) => assetBundleConfigs.Find(config => config.Name == bundleName);

    public bool IsIgnored(string bundleName, string dependency) =>
        ignoredDependencies.Exists(ignored =>
            ignored.BundleName == bundleName && ignored.DependentBundleNameToIgnore == dependency);

    /// <summary>Describes one bundle.</summary>
    public sealed class Config
    {
        public string Name = "";
        public List<string> DependsOn = [];

        /// <summary>Whether the bundle is part of the content that the first run needs.</summary>
        public bool IsEmbedded;

        /// <summary>Whether the bundle is shipped compressed and must be unpacked once.</summary>
        public bool IsCompressedOnAndroid;
    }

    public sealed class IgnoredDependency
    {
        public string BundleName = "";
        public string DependentBundleNameToIgnore = "";
    }
}
