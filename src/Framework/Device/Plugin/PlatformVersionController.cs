using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>The facts of this machine.</summary>
[PluginClass(Name)]
internal static class PlatformVersionController
{
    public const string Name = "eu.vorhale.common.android.controllers.PlatformVersionController";

    private const int PushMessagesDisabled = 0, PushMessagesEnabled = 1;

    /// <summary>The servers count by it, so it must not change with the size of the window.</summary>
    public static bool IsTablet(EnginePlayer activity, int leastPoints, bool ofShorterSide) => false;

    /// <summary>No desktop says who has built it.</summary>
    public static string GetManufacturerName(EnginePlayer activity) => "unknown";

    public static string GetModel(EnginePlayer activity) => SystemInformation.DeviceModel;

    public static string GetOSVersion(EnginePlayer activity) => SystemInformation.OperatingSystem;

    public static string GetPhoneLocale(EnginePlayer activity) => CultureInfo.InstalledUICulture.Name.Replace('-', '_');

    public static int GetPushNotificationsState(EnginePlayer activity) =>
        Services.PushMessages.Token == null ? PushMessagesDisabled : PushMessagesEnabled;

    public static void ObtainAdvertisingId(EnginePlayer activity) =>
        DevicePlugin.CallBack(DeviceInfoAndroidImpl.DeviceIdFoundCallbackId, SystemInformation.DeviceId);
}
