namespace Gloamcraft.Client;

/// <summary>Releases the resources of the battle while the loading screen is shown, and then opens the main menu.</summary>
public sealed class BattleToMainSceneLoader : SceneBehaviourProxy
{
    protected override void EngineStart()
    {
        base.EngineStart();
        FindObjectsOfType<BattleLoadingScreen>()[0].Show(OnLoadAnimationFinished);
    }

    private static void OnLoadAnimationFinished(BattleLoadingScreen screen)
    {
        var cover = Screenshot.NoBlur(NComponentPositioningHelper.GetNRoot(screen));
        cover.SceneObject.AddComponent<DontDestroyerOnLoad>();
        // The menu may open a popup at once, for example the deck after a practice.
        cover.CoverPopups();
        UIDrawCall.DestroyIdle();
        AsyncUtil.ExecuteAsync(Platform.Content.ReleaseUnused(), LoadMenu, LoadMenu);

        void LoadMenu()
        {
            GC.Collect();
            // The player may have logged out in the meantime.
            if (LoginModel.Instance.IsLoggedIn)
                NavigationZL.Instance.LoadMainScene(Uncover, cover);
            else
                Uncover();
        }

        void Uncover() => cover.OrNull()?.FadeOut(0.6f);
    }
}
