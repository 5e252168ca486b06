namespace Gloamcraft.Framework;

public static partial class AssetBundleManager
{
    public static partial class Paths
    {
        /// <summary>The folder of this system's bundles on the content network.</summary>
        public static string GetPlatformName() => OperatingSystem.IsMacOS() ? "StandaloneOSXUniversal" : "StandaloneWindows";
    }
}
