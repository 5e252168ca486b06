using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>Addresses of servers, content and pages.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class LocationSettings : NSettings<LocationSettings>
{
    private int geoId = 1;

    /// <summary>The content network; it ends with a slash.</summary>
    public string? CdnAddress { get; protected set; }

    /// <summary>The login server.</summary>
    public string? OverseerAddress { get; set; }
    public int OverseerPort { get; set; }
    public string? WeaverAddress { get; set; }
    public int WeaverPort { get; set; }
    public string? AnalyticsServerAddress { get; protected set; }
    public int AnalyticsServerPort { get; protected set; }

    /// <summary>Where a newer program is to be had.</summary>
    public string? UpdateAddress { get; protected set; }

    /// <summary>Unless a document names another one, that with which the program was started.</summary>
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

    /// <summary>With {0} for the version of the texts and {1} for the language's code.</summary>
    public string? LocalizationFileUrlTemplate { get; protected set; }

    public virtual string GetLocalizationFileUrl(int localizationVersion, string languageCode) =>
        string.Format(CultureInfo.InvariantCulture, CdnAddress + LocalizationFileUrlTemplate, localizationVersion, languageCode);

    public virtual bool IsGeoIdValid(int geoId) => true;
}
