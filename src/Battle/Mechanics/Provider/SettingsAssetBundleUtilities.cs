using System.IO;

namespace Gloamcraft.Battle;

/// <summary>The single place where a record is taken out of the loaded game mechanics.</summary>
public static class SettingsAssetBundleUtilities
{
    public const string SettingsRootFullPath = "Assets/GameMechanics/";

    /// <summary>Gives the record of a path, or null. Whoever loads the game mechanics sets it.</summary>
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
