namespace Gloamcraft.Framework;

/// <summary>Which bundles and raw files the game has, and which of them come with the program.</summary>
public sealed class AssetBundleConfiguration : SingletonDataAssetResources<AssetBundleConfiguration>
{
    [Authored] private string cdnAddress = "";
    [Authored] private int embeddedVersion;
    [Authored] private bool everythingIsEmbedded;
    [Authored] private List<Config> assetBundleConfigs = [];
    [Authored] private List<IgnoredDependency> ignoredDependencies = [];
    [Authored] private List<RawFileConfig> rawFilesConfig = [];

    /// <summary>The content network's base address, with a slash at its end. The settings may name another one.</summary>
    public string CDNAddress
    {
        get => string.IsNullOrWhiteSpace(LocationSettings.Instance.CdnAddress)
            ? cdnAddress
            : LocationSettings.Instance.CdnAddress;
        set => cdnAddress = value;
    }

    /// <summary>Of the content that came with the program.</summary>
    public int EmbeddedVersion => embeddedVersion;

    /// <summary>All content came with the program.</summary>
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

    /// <summary>One bundle.</summary>
    public sealed class Config
    {
        public string Name = "";
        public List<string> DependsOn = [];

        /// <summary>Part of the content for the first run.</summary>
        public bool IsEmbedded;

        /// <summary>It lies compressed in the program's package, and is unpacked once.</summary>
        public bool IsCompressedOnAndroid;
    }

    public sealed class IgnoredDependency
    {
        public string BundleName = "";
        public string DependentBundleNameToIgnore = "";
    }
}
