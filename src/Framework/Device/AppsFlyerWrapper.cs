/*
 * Guards the attribution service with the Initialized flag and remembers the last customer id in
 * the player preferences. Initialize starts the service, restores that id and then reports the
 * launch; events and purchases both pass through Track.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Reports launches, events and purchases to the attribution service. It does nothing before it is initialised.
/// </summary>
public static class AppsFlyerWrapper
{
    public const string DefaultPurchaseEvent = "af_purchase";
    public const string LastCustomerUserIdPrefKey = "AppsFlyer_LastCustomerIdPrefKey";

    /// <summary>
    /// Shared by all events without values, so it must stay empty.
    /// </summary>
    private static readonly Dictionary<string, string> NoValues = [];

    private static string purchaseEvent = DefaultPurchaseEvent;

    public static bool Initialized { get; private set; }

    private static IPlayerPrefsVariable<string?> LastCustomerUserId => PlayerPrefVariables.GetString(LastCustomerUserIdPrefKey);

    /// <summary>Reports a launch. The first call also sets up the service.</summary>
    public static void Initialize(string developerKey, string applicationId, string purchaseEventName)
    {
        // Later calls ignore their arguments and only report another launch.
        if (!Initialized)
        {
            purchaseEvent = purchaseEventName;
            Services.Attribution.Start(developerKey, applicationId);
            Initialized = true;
            // Needs Initialized to be true already, or the id would be dropped. On a device
            // without a stored id this passes null and does nothing.
            setCustomerUserID(LastCustomerUserId.GetValueOrDefault(null));
        }
        trackAppLaunch();
    }

    public static void trackAppLaunch()
    {
        if (!Initialized)
            return;
        Services.Attribution.TrackLaunch();
        AnalyticsUtilTracker.AppsFlyerAppLaunch();
    }

    /// <summary>
    /// An id given before Initialize is neither sent nor stored, so the caller has to set it again
    /// afterwards.
    /// </summary>
    public static void setCustomerUserID(string? id)
    {
        if (id == null || !Initialized)
            return;
        Services.Attribution.SetCustomer(id);
        // Skips the write when the stored id is the same, as it is during Initialize.
        if (id != LastCustomerUserId.GetValueOrDefault(null))
            LastCustomerUserId.Value = id;
    }

    public static void trackEvent(string eventName) => Track(eventName, NoValues);

    public static void trackPurchase(string price, string currency, string quantity) =>
        Track(purchaseEvent, new() { ["af_currency"] = currency, ["af_revenue"] = price, ["af_quantity"] = quantity });

    private static void Track(string eventName, Dictionary<string, string> values)
    {
        if (Initialized)
            Services.Attribution.Track(eventName, values);
    }
}
