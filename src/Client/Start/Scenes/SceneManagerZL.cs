namespace Gloamcraft.Client;

/// <summary>Brings the bundle of a scene before the scene.</summary>
public class SceneManagerZL : NSceneManager
{
    /// <summary>Scenes of loose files need no bundle.</summary>
    [Shell]
    public static void MakeSureAssetBundleIsLoadedForScene(string sceneName)
    {
    }

    protected override void BeforeSceneLoad(string sceneName) => MakeSureAssetBundleIsLoadedForScene(sceneName);
}
