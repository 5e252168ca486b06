using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>Describes this machine.</summary>
[PluginClass(Name)]
internal static class PlatformVersionController
{
    public const string Name = "eu.vorhale.common.android.controllers.PlatformVersionController";

    private const int PushMessagesDisabled = 0, PushMessagesEnabled = 1;

    /// <summary>The servers use this value in statistics, so it must not depend on the size of the window.</summary>
    public static bool IsTablet(EnginePlayer activity, int leastPoints, bool ofShorterSide) => false;

    /// <summary>Desktop systems don't report the manufacturer.</summary>
    public static string GetManufacturerName(EnginePlayer activity) => "unknown";

    public static string GetModel(EnginePlayer activity) => SystemInformation.DeviceModel;

    public static string GetOSVersion(EnginePlayer activity) => SystemInformation.OperatingSystem;

    public static string GetPhoneLocale(EnginePlayer activity) => CultureInfo.CurrentUICulture.Name.Replace('-', '_');

    public static int GetPushNotificationsState(EnginePlayer activity) =>
        Services.PushMessages.Token == null ? PushMessagesDisabled : PushMessagesEnabled;

    public static void ObtainAdvertisingId(EnginePlayer activity) =>
        DevicePlugin.CallBack(DeviceInfoAndroidImpl.DeviceIdFoundCallbackId, SystemInformation.DeviceId);
}
