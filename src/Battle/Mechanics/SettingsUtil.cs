/*
 * Holds constants only: the editor and cache paths are built from one file name, so changing it
 * moves both.
 */
namespace Gloamcraft.Battle;

/// <summary>File names for packed client settings.</summary>
public static class SettingsUtil
{
    public const string ClientSettingsName = "clientSettingsRaw.bytes";
    public const string ClientEditorSettingsPath = "Assets/Resources_FTUE/AssetBundles/Settings/" + ClientSettingsName;
    public const string ClientCacheSettingsPath = "Settings/" + ClientSettingsName;
    /// <summary>
    /// Written out without the .bytes extension, so a new file name must be entered here as well.
    /// </summary>
    public const string ClientFailSafePath = "Settings/clientSettingsRaw";
    public const string VersionPlayerPrefsKey = "SettingsVersion";
}
