namespace Gloamcraft.Client;

/// <summary>A scene of the game, and what it is called in sounds.</summary>
public class SceneInfoZL(string sceneName, int sceneID, bool isBattleScene, string? audioEvent = null)
    : SceneInfo(sceneName, sceneID)
{
    public bool IsBattleScene { get; } = isBattleScene;
    public string AudioEvent { get; } = audioEvent ?? sceneName;
}
