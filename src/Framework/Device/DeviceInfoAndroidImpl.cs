/*
 * Asks a Java controller class for most values, passing the current activity, and takes memory and
 * battery from SystemInformation. The device id arrives later: FindDeviceIdAsync requests it,
 * OnDeviceIdFound stores it, and DeviceIdFound then tells the listeners. Free and used memory
 * aren't overridden, so they remain Unknown.
 */
namespace Gloamcraft.Framework;

/// <summary>Describes the device by what the plug-in reports. A failed query returns false, 0 or null.</summary>
public sealed class DeviceInfoAndroidImpl : DeviceInfo
{
    public const string DeviceIdFoundCallbackId = "DeviceInfo:DeviceIdFound";

    /// <summary>The length of a tablet's shorter side in points, at least.</summary>
    private const int TabletSize = 550;

    /// <summary>
    /// Kept apart from the id, so readiness doesn't depend on what the id contains.
    /// </summary>
    private bool deviceIdReady;
    private string? fetchedDeviceId;

    public override bool IsTablet =>
        Controller.CallStaticSafe<bool>(nameof(PlatformVersionController.IsTablet), Activity, TabletSize, true);
    public override string? ManufacturerName => Query<string>(nameof(PlatformVersionController.GetManufacturerName));
    public override string? Model => Query<string>(nameof(PlatformVersionController.GetModel));
    public override string? OSVersion => Query<string>(nameof(PlatformVersionController.GetOSVersion));
    public override string? DeviceLanguage => Query<string>(nameof(PlatformVersionController.GetPhoneLocale));
    public override bool IsDeviceIdReady => deviceIdReady;

    /// <summary>
    /// Before the callback this logs an error and returns null, so check IsDeviceIdReady or wait
    /// for DeviceIdFound.
    /// </summary>
    public override string? DeviceId
    {
        get
        {
            if (!deviceIdReady)
                EngineLog.Error("DeviceId requested, but it is not yet fetched");
            return fetchedDeviceId;
        }
    }

    /// <summary>
    /// Created on first use and then kept for all queries.
    /// </summary>
    private static NAndroidJavaClass Controller => field ??= new(PlatformVersionController.Name);

    private static NAndroidJavaObject Activity => NAndroidJavaObject.GetEngineActivitySafe();

    public override void FindDeviceIdAsync()
    {
        // Subscribes before the request, so that even an immediate answer is received.
        NativeCallbacks.Subscribe(DeviceIdFoundCallbackId, OnDeviceIdFound);
        Controller.CallStaticSafe(nameof(PlatformVersionController.ObtainAdvertisingId), Activity);
    }

    public override float GetTotalMemory() => SystemInformation.MemorySize;
    public override float GetBatteryLevel() => SystemInformation.BatteryLevel;
    public override int GetBatteryStatus() => SystemInformation.BatteryStatus;

    /// <summary>
    /// A failed query gives 0, which becomes whichever state has that value.
    /// </summary>
    public override PushNotificationsState GetPushNotificationsState() =>
        (PushNotificationsState)Query<int>(nameof(PlatformVersionController.GetPushNotificationsState));

    private static T? Query<T>(string method) => Controller.CallStaticSafe<T>(method, Activity);

    private void OnDeviceIdFound(string id)
    {
        // Each request subscribes anew, so the handler removes itself once it has an answer.
        NativeCallbacks.Unsubscribe(DeviceIdFoundCallbackId, OnDeviceIdFound);
        deviceIdReady = true;
        fetchedDeviceId = id;
        // Comes last because listeners may read DeviceId at once.
        DeviceIdFound.Dispatch();
    }
}
