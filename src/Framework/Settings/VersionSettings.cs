namespace Gloamcraft.Framework;

/// <summary>The versions of the program and of everything that it downloads.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class VersionSettings : NSettings<VersionSettings>
{
    private int applicationVersion;
    private int assetBundlesVersion;
    private int localization;

    /// <summary>One of the versions has another value than before.</summary>
    public static event Action? OnVersionChanged;

    public static string? BuildUniqueId { get; set; }

    /// <summary>This program's own version.</summary>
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

    /// <summary>The newest program; an older one is offered an update.</summary>
    public int Latest { get; set; }

    /// <summary>The oldest program that may still log in.</summary>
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
