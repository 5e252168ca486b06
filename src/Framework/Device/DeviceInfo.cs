namespace Gloamcraft.Framework;

/// <summary>Describes the device. This class contains what the engine layer knows without the plug-in.</summary>
public class DeviceInfo : GenericSingleton<DeviceInfo>
{
    /// <summary>Returned for values of the memory or battery that are not available.</summary>
    public const int Unknown = -1;

    public static readonly NDelegate DeviceIdFound = new();

    public virtual bool IsTablet => false;
    public virtual string? ManufacturerName => SystemInformation.DeviceModel;
    public virtual string? Model => SystemInformation.DeviceModel;
    public virtual string? OSVersion => SystemInformation.OperatingSystem;

    /// <summary>The number at the beginning of the version, or 0.</summary>
    public float OSVersionFloat => (OSVersion ?? "").TryParseFloat(out var version) ? version : 0;

    public virtual string? DeviceLanguage => SystemInformation.Language;
    public virtual bool IsDeviceIdReady => true;
    public virtual string? DeviceId => SystemInformation.DeviceId;

    /// <summary>Replaces the instance by one that asks the plug-in, if there is a plug-in.</summary>
    [InjectAnything(InjectionOrder.Util)]
    public static void Inject()
    {
        if (NAndroidJavaClass.IsAndroidBuild)
            InjectionMapper.RegisterInstantiator<DeviceInfo>(() => new DeviceInfoAndroidImpl());
    }

    public virtual void FindDeviceIdAsync()
    {
    }

    /// <summary>In megabytes, as the next two.</summary>
    public virtual float GetFreeMemory() => Unknown;
    public virtual float GetTotalMemory() => Unknown;
    public virtual float GetUsedMemory() => Unknown;

    /// <summary>From 0 to 1.</summary>
    public virtual float GetBatteryLevel() => Unknown;

    /// <summary>Returns 0 for unknown, 1 for charging, 2 for discharging, 3 for not charging and 4 for full.</summary>
    public virtual int GetBatteryStatus() => Unknown;

    public virtual PushNotificationsState GetPushNotificationsState() => PushNotificationsState.NotImplemented;
}
