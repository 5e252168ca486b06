namespace Gloamcraft.Client;

/// <summary>Runs from the first scene until the login.</summary>
public class ApplicationStarter : SceneBehaviourProxy
{
    [Authored] private string sceneName = "Login";
    [Authored] private SceneObject? logoAnimation;

    protected override void EngineStart()
    {
        DeepLinkManager.Initialize();
        LoadLoginScene();
    }

    protected virtual void LoadLoginScene() =>
        NSceneManager.Instance.LoadSceneAsync(sceneName, LoadSceneMode.Single, UnloadWelcomeAnimation);

    protected virtual void UnloadWelcomeAnimation()
    {
        if (logoAnimation.Alive())
            Destroy(logoAnimation);
    }
}
