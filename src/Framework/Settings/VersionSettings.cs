namespace Gloamcraft.Framework;

/// <summary>The versions of the program and of all downloaded content.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class VersionSettings : NSettings<VersionSettings>
{
    private int applicationVersion;
    private int assetBundlesVersion;
    private int localization;

    /// <summary>Raised when one of the versions has changed.</summary>
    public static event Action? OnVersionChanged;

    public static string? BuildUniqueId { get; set; }

    /// <summary>The version of this program.</summary>
    public int ApplicationVersion
    {
        get => applicationVersion;
        protected set => Change(ref applicationVersion, value);
    }

    public int AssetBundlesVersion
    {
        get => assetBundlesVersion;
        set => Change(ref assetBundlesVersion, value);
    }

    /// <summary>The newest version. Players with an older one are offered an update.</summary>
    public int Latest { get; set; }

    /// <summary>The oldest version with which players can log in.</summary>
    public int Minimal { get; set; }

    public int Localization
    {
        get => localization;
        set => Change(ref localization, value);
    }

    protected static void Change(ref int version, int value)
    {
        if (version == value)
            return;
        version = value;
        OnVersionChanged?.Invoke();
    }
}
