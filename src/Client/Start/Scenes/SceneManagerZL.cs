/*
 * Hooks into scene loading so that the scene's asset bundle is requested first; in simulation
 * mode, or when the database has no bundle for the name, it does nothing.
 */
namespace Gloamcraft.Client;

/// <summary>Loads the bundle of a scene before the scene itself.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(NSceneManager))]
public class SceneManagerZL : NSceneManager
{
    public static void MakeSureAssetBundleIsLoadedForScene(string sceneName)
    {
        if (!AssetBundleManager.SimulationMode && AssetBundleDatabase.Instance.GetAssetBundleForScene(sceneName) is { } bundle)
            AssetBundleManager.LoadBundle(bundle);
    }

    protected override void BeforeSceneLoad(string sceneName) => MakeSureAssetBundleIsLoadedForScene(sceneName);
}
