namespace Gloamcraft.Framework;

/// <summary>A scene of the game. Scenes are identified by their number.</summary>
public class SceneInfo(string sceneName, int sceneID)
{
    public string SceneName { get; } = sceneName;

    public int SceneID { get; } = sceneID;

    /// <summary>The name of the file to load.</summary>
    public virtual string SceneFileName => SceneName;

    public override bool Equals(object? obj) => obj is SceneInfo other && other.SceneID == SceneID;

    public override int GetHashCode() => SceneID;

    public override string ToString() => SceneName;
}
