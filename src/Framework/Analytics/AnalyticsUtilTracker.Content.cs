namespace Gloamcraft.Framework;

// What goes wrong with downloads.
public abstract partial class AnalyticsUtilTracker
{
    [Shell]
    public static void AssetBundleDownloadCRCFailed(string bundleName)
    {
    }

    [Shell]
    public static void LanguageLoadingFailed(string message)
    {
    }
}
