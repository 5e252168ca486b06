namespace Gloamcraft.Framework;

/// <summary>Platforms with the numbers that the engine uses.</summary>
public enum RuntimePlatform
{
    OSXPlayer = 1,
    WindowsPlayer = 2,
    IPhonePlayer = 8,
    Android = 11,
    WebGLPlayer = 17,
}

public static class PlatformTypeExtensions
{
    public static RuntimePlatform ToRuntimePlatform(this PlatformType platform) => platform switch
    {
        PlatformType.iOS => RuntimePlatform.IPhonePlayer,
        PlatformType.Android => RuntimePlatform.Android,
        PlatformType.WebGL => RuntimePlatform.WebGLPlayer,
        PlatformType.StandaloneWindows => RuntimePlatform.WindowsPlayer,
        PlatformType.StandaloneOSX => RuntimePlatform.OSXPlayer,
        _ => Unsupported(platform, RuntimePlatform.IPhonePlayer),
    };

    public static PlatformType ToPlatformType(this RuntimePlatform platform) => platform switch
    {
        RuntimePlatform.OSXPlayer => PlatformType.StandaloneOSX,
        RuntimePlatform.WindowsPlayer => PlatformType.StandaloneWindows,
        RuntimePlatform.IPhonePlayer => PlatformType.iOS,
        RuntimePlatform.Android => PlatformType.Android,
        RuntimePlatform.WebGLPlayer => PlatformType.WebGL,
        _ => Unsupported(platform, PlatformType.iOS),
    };

    private static T Unsupported<T>(Enum platform, T instead)
    {
        EngineLog.Error($"The platform {platform} is not supported");
        return instead;
    }
}
