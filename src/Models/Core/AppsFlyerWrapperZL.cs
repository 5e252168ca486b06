namespace Gloamcraft.Models;

/// <summary>Tells the attribution service what the player reached, and the log in any case.</summary>
public static class AppsFlyerWrapperZL
{
    public static void trackEvent(string eventName)
    {
        AppsFlyerWrapper.trackEvent(eventName);
        EngineLog.Info("TRACKING APPSFLYER EVENT: " + eventName);
    }
}
