using System.IO;

namespace Gloamcraft.Battle;

/// <summary>The only place where records are read from the loaded game mechanics.</summary>
public static class SettingsAssetBundleUtilities
{
    public const string SettingsRootFullPath = "Assets/GameMechanics/";

    /// <summary>Returns the record with a given path, or null. It is set by the code that loads the game mechanics.</summary>
    public static Func<string, BaseMechanicsSettings?>? Source { get; set; }

    public static T? Load<T>(string path) where T : BaseMechanicsSettings
    {
        if (Source?.Invoke(path) is T settings)
            return settings;
        var name = Path.GetFileName(path);
        EngineLog.Error("Settings not found: " + (Path.HasExtension(name) ? name : name + ".asset"));
        return null;
    }
}
