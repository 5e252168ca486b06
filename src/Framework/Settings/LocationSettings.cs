using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>Addresses of servers, content and web pages.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class LocationSettings : NSettings<LocationSettings>
{
    private int geoId = 1;

    /// <summary>The address of the content network, which ends with a slash.</summary>
    public string? CdnAddress { get; protected set; }

    /// <summary>The address of the login server.</summary>
    public string? OverseerAddress { get; set; }
    public int OverseerPort { get; set; }
    public string? WeaverAddress { get; set; }
    public int WeaverPort { get; set; }
    public string? AnalyticsServerAddress { get; protected set; }
    public int AnalyticsServerPort { get; protected set; }

    /// <summary>The page from which a newer version of the program can be downloaded.</summary>
    public string? UpdateAddress { get; protected set; }

    /// <summary>The address from the settings document, or else the one with which the program was started.</summary>
    public string? SettingsUrl
    {
        get => string.IsNullOrWhiteSpace(field) ? ServerAddresses.SettingsUrl : field;
        protected set;
    }

    public string? RateThisAppUrl { get; protected set; }

    public int GeoId
    {
        get => geoId;
        set
        {
            if (IsGeoIdValid(value))
                geoId = value;
        }
    }

    /// <summary>Contains {0} for the version of the texts and {1} for the code of the language.</summary>
    public string? LocalizationFileUrlTemplate { get; protected set; }

    public virtual string GetLocalizationFileUrl(int localizationVersion, string languageCode) =>
        string.Format(CultureInfo.InvariantCulture, CdnAddress + LocalizationFileUrlTemplate, localizationVersion, languageCode);

    public virtual bool IsGeoIdValid(int geoId) => true;
}
