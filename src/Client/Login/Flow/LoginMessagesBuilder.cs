using DeviceInfo = Gloamcraft.Protocol.DeviceInfo;
using PlatformDescription = Gloamcraft.Protocol.PlatformInfo;
using PlatformKind = Gloamcraft.Protocol.PlatformType;

namespace Gloamcraft.Client;

/// <summary>Describes this program and this device to the servers.</summary>
public static class LoginMessagesBuilder
{
    public static PlatformDescription BuildPlatformInfo() => new()
    {
        type = (PlatformKind)StoreData.Instance.PlatformId,
        version = VersionSettings.Instance.ApplicationVersion,
    };

    public static DeviceInfo BuildDeviceInfo()
    {
        var info = new DeviceInfo
        {
            deviceId = SystemInformation.DeviceId,
            deviceLanguage = SystemInformation.Language,
            manufacturer = SystemInformation.DeviceModel,
            model = SystemInformation.DeviceModel,
            osVersion = SystemInformation.OperatingSystem,
            cpuType = System.Runtime.InteropServices.RuntimeInformation.ProcessArchitecture.ToString(),
            memorySize = SystemInformation.MemorySize,
            screenWidth = Screen.Width,
            screenHeight = Screen.Height,
            screenDpi = (int)Screen.Dpi,
        };
        if (GoogleAgent.Instance.DeviceToken is { } token && !string.IsNullOrWhiteSpace(token))
            info.deviceToken = token;
        return info;
    }
}
