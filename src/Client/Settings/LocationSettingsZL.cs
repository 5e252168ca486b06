namespace Gloamcraft.Client;

/// <summary>The game's own addresses.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(LocationSettings))]
public class LocationSettingsZL : LocationSettings
{
    public LocationSettingsZL() => LocalizationFileUrlTemplate = "locales/v{0}/wizards/{1}.zip";
}
