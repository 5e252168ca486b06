namespace Gloamcraft.Models;

/// <summary>Reports the player's achievements to the attribution service and writes them to the log.</summary>
public static class AppsFlyerWrapperZL
{
    public static void trackEvent(string eventName)
    {
        AppsFlyerWrapper.trackEvent(eventName);
        EngineLog.Info("TRACKING APPSFLYER EVENT: " + eventName);
    }
}
