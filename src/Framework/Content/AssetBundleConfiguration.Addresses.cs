namespace Gloamcraft.Framework;

public sealed partial class AssetBundleConfiguration
{
    [Authored] private string cdnAddress = "";
    [Authored] private bool everythingIsEmbedded;

    /// <summary>The content network's base address, with a slash at its end. The settings may name another one.</summary>
    [Shell]
    public string CDNAddress
    {
        get => string.IsNullOrWhiteSpace(LocationSettings.Instance.CdnAddress) ? cdnAddress : LocationSettings.Instance.CdnAddress;
        set => cdnAddress = value;
    }

    /// <summary>All content came with the program.</summary>
    public bool EverythingIsEmbedded
    {
        get => everythingIsEmbedded;
        set => everythingIsEmbedded = value;
    }
}
