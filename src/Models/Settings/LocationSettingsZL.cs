namespace Gloamcraft.Models;

/// <summary>The game's own addresses.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(LocationSettings))]
public class LocationSettingsZL : LocationSettings
{
    public LocationSettingsZL() => LocalizationFileUrlTemplate = "locales/v{0}/wizards/{1}.zip";

    /// <summary>Where battles that ran differently on two devices are collected: a server's "/oos/upload.php".</summary>
    public string? OutOfSyncUploadUrl { get; protected set; }
}
