namespace Gloamcraft.Framework;

/// <summary>What device this is, as far as the engine knows without the plug-in.</summary>
public class DeviceInfo : GenericSingleton<DeviceInfo>
{
    /// <summary>Stands for a figure of memory or battery that cannot be had.</summary>
    public const int Unknown = -1;

    public static readonly NDelegate DeviceIdFound = new();

    public virtual bool IsTablet => false;
    public virtual string? ManufacturerName => SystemInformation.DeviceModel;
    public virtual string? Model => SystemInformation.DeviceModel;
    public virtual string? OSVersion => SystemInformation.OperatingSystem;

    /// <summary>The number that the version begins with, or 0.</summary>
    public float OSVersionFloat => (OSVersion ?? "").TryParseFloat(out var version) ? version : 0;

    public virtual string? DeviceLanguage => SystemInformation.Language;
    public virtual bool IsDeviceIdReady => true;
    public virtual string? DeviceId => SystemInformation.DeviceId;

    /// <summary>Where there is a plug-in, it answers.</summary>
    [InjectAnything(InjectionOrder.Util)]
    public static void Inject()
    {
        if (NAndroidJavaClass.IsAndroidBuild)
            InjectionMapper.RegisterInstantiator<DeviceInfo>(() => new DeviceInfoAndroidImpl());
    }

    public virtual void FindDeviceIdAsync()
    {
    }

    /// <summary>Megabytes, as the other two.</summary>
    public virtual float GetFreeMemory() => Unknown;
    public virtual float GetTotalMemory() => Unknown;
    public virtual float GetUsedMemory() => Unknown;

    /// <summary>From 0 to 1.</summary>
    public virtual float GetBatteryLevel() => Unknown;

    /// <summary>0 unknown, 1 charging, 2 discharging, 3 not charging, 4 full.</summary>
    public virtual int GetBatteryStatus() => Unknown;

    public virtual PushNotificationsState GetPushNotificationsState() => PushNotificationsState.NotImplemented;
}
