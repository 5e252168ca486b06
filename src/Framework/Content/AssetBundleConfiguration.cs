namespace Gloamcraft.Framework;

/// <summary>Which bundles and raw files the game has, and which of them come with the program.</summary>
public sealed partial class AssetBundleConfiguration : SingletonDataAssetResources<AssetBundleConfiguration>
{
    [Authored] private List<RawFileConfig> rawFilesConfig = [];

    public List<RawFileConfig> RawFilesConfig
    {
        get => rawFilesConfig;
        set => rawFilesConfig = value;
    }
}

/// <summary>A file that is read as bytes, such as a sound bank.</summary>
public sealed class RawFileConfig
{
    public string Name = "";

    /// <summary>Below the folder of raw files; its key everywhere.</summary>
    public string Path = "";

    /// <summary>Part of the content for the first run.</summary>
    public bool IsEmbedded;

    public string Type = "";
}
