namespace Gloamcraft.Framework;

/// <summary>Switches of the framework's optional features.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class OptionalModulesSettings : NSettings<OptionalModulesSettings>
{
    /// <summary>Whether a login goes through the device's own network where there is one.</summary>
    public bool SeamlessLoginEnabled { get; set; } = true;
    public bool HelpshiftEnabled { get; set; }

    /// <summary>Whether installs are attributed to campaigns.</summary>
    public bool AppsFlyerEnabled { get; set; }

    /// <summary>Seconds.</summary>
    public int SocialNetworkTimeOutDuration { get; set; } = 10;
    public int DnsResolveTimeoutMillis { get; set; } = 2000;
    public int DnsCacheTimeToLiveSeconds { get; set; } = 3600;
    public int DnsResolveRetryCount { get; set; } = 2;

    /// <summary>Leaves all sound banks unloaded.</summary>
    public bool DoNotLoadAudio { get; set; }
}
