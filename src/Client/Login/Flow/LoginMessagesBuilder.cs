using DeviceDescription = Gloamcraft.Protocol.DeviceInfo;
using PlatformDescription = Gloamcraft.Protocol.PlatformInfo;
using PlatformKind = Gloamcraft.Protocol.PlatformType;

namespace Gloamcraft.Client;

/// <summary>Creates the description of the program and the device for the servers.</summary>
public static class LoginMessagesBuilder
{
    public static PlatformDescription BuildPlatformInfo() => new()
    {
        type = (PlatformKind)StoreData.Instance.PlatformId,
        version = VersionSettings.Instance.ApplicationVersion,
    };

    public static DeviceDescription BuildDeviceInfo()
    {
        var device = DeviceInfo.Instance;
        var info = new DeviceDescription
        {
            deviceId = device.DeviceId,
            deviceLanguage = device.DeviceLanguage,
            manufacturer = device.ManufacturerName,
            model = device.Model,
            osVersion = device.OSVersion,
            cpuType = SystemInformation.ProcessorType,
            memorySize = SystemInformation.MemorySize,
            screenWidth = Screen.Width,
            screenHeight = Screen.Height,
            screenDpi = (int)Screen.Dpi,
        };
        if (NativeNotificationManager.PeekInstance is { } notifications)
            AddPushToken(info, notifications.GetDeviceToken());
        return info;
    }

    private static void AddPushToken(DeviceDescription info, string? token)
    {
        if (string.IsNullOrWhiteSpace(token))
        {
            AnalyticsUtilTracker.NotificationRegistrationFailed();
            return;
        }
        info.deviceToken = token;
        AnalyticsUtilTracker.NotificationRegistrationReceived();
    }
}
