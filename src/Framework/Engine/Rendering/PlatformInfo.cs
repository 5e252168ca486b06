namespace Gloamcraft.Framework;

public enum PlatformType
{
    iOS = 0,
    Android = 1,
    WebGL = 2,
    StandaloneWindows = 3,
    StandaloneOSX = 4,
}

/// <summary>
/// The platform that is reported to servers and used in content paths and stored keys. It is that of the game's phone version.
/// </summary>
public static class PlatformInfo
{
    public static readonly bool IsProduction = true;
    public static readonly bool IsDevelopmentProduction = false;
    public static readonly bool IsiOSPlatform = false;
    public static readonly bool IsAndroidPlatform = true;
    public static readonly bool IsWebGL = false;
    public static readonly bool IsEditor = false;
    public static readonly bool IsComputer = false;
    public static readonly bool IsStandalone = false;
    public static readonly bool IsMobilePlatform = IsAndroidPlatform || IsiOSPlatform;
    public static readonly PlatformType ActivePlatformType = PlatformType.Android;
    public static readonly string PlatformName = ActivePlatformType.ToString();
}
