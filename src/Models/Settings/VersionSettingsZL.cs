namespace Gloamcraft.Models;

/// <summary>The versions specific to this game.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(VersionSettings))]
public class VersionSettingsZL : VersionSettings
{
    /// <summary>At startup, downloaded content of this version is deleted, unless the value is 0.</summary>
    public int MinimalAssetBundleVersion;

    private int gameMechanicsVersion;

    public VersionSettingsZL()
    {
        ApplicationVersion = 29;
        Localization = 3;
        AssetBundlesVersion = 0;
        GameMechanicsVersion = 0;
    }

    public static new VersionSettingsZL? Instance => VersionSettings.Instance as VersionSettingsZL;

    public int GameMechanicsVersion
    {
        get => gameMechanicsVersion;
        set => Change(ref gameMechanicsVersion, value);
    }
}
