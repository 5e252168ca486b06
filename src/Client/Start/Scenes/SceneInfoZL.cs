namespace Gloamcraft.Client;

/// <summary>A scene of the game and its name in sound events.</summary>
public class SceneInfoZL(string sceneName, int sceneID, bool isBattleScene, string? audioEvent = null)
    : SceneInfo(sceneName, sceneID)
{
    public bool IsBattleScene { get; } = isBattleScene;
    public string AudioEvent { get; } = audioEvent ?? sceneName;
}
