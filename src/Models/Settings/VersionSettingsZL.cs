namespace Gloamcraft.Models;

/// <summary>The versions specific to this game.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(VersionSettings))]
public class VersionSettingsZL : VersionSettings
{
    /// <summary>The version code of this program. It is the same as in <see cref="AppInfo"/>.</summary>
    public const int ProgramVersion = 29;

    /// <summary>At startup, downloaded content of lower versions is deleted. 0 keeps all of it.</summary>
    public int MinimalAssetBundleVersion;

    private int gameMechanicsVersion;

    public VersionSettingsZL()
    {
        ApplicationVersion = ProgramVersion;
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
