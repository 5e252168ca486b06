namespace Gloamcraft.Models;

/// <summary>The addresses that are specific to this game.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(LocationSettings))]
public class LocationSettingsZL : LocationSettings
{
    public LocationSettingsZL() => LocalizationFileUrlTemplate = "locales/v{0}/wizards/{1}.zip";

    /// <summary>
    /// The upload address for state dumps of battles that got out of sync, for example "/oos/upload.php" on a server.
    /// </summary>
    public string? OutOfSyncUploadUrl { get; protected set; }
}
