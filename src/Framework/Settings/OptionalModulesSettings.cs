namespace Gloamcraft.Framework;

/// <summary>Enables optional features of the framework.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class OptionalModulesSettings : NSettings<OptionalModulesSettings>
{
    /// <summary>Whether the login uses the device's own social network if there is one.</summary>
    public bool SeamlessLoginEnabled { get; set; } = true;
    public bool HelpshiftEnabled { get; set; }

    /// <summary>Whether installations are attributed to marketing campaigns.</summary>
    public bool AppsFlyerEnabled { get; set; }

    /// <summary>In seconds.</summary>
    public int SocialNetworkTimeOutDuration { get; set; } = 10;
    public int DnsResolveTimeoutMillis { get; set; } = 2000;
    public int DnsCacheTimeToLiveSeconds { get; set; } = 3600;
    public int DnsResolveRetryCount { get; set; } = 2;

    /// <summary>Leaves all sound banks unloaded.</summary>
    public bool DoNotLoadAudio { get; set; }
}
