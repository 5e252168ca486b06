namespace Gloamcraft.Client;

/// <summary>Tells the attribution service what the player reached.</summary>
public static partial class AppsFlyerWrapperZL
{
    [Shell]
    public static void trackEvent(string eventName)
    {
    }
}
