using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// Controls all scene changes of the game. It blocks input, removes overlays, notifies the sound system and replaces the
/// current scenes. Then it calls the caller back.
/// </summary>
[InjectInstantiator(InjectionOrder.Game, typeof(Navigation))]
public partial class NavigationZL : Navigation
{
    public static readonly EventType BeforeLogout = EventManager.CreateEventType();

    private const int FramesUntilASceneStands = 2;

    private Action? mainSceneLoadedCallback;

    public static new NavigationZL Instance => (NavigationZL)Navigation.Instance;

    public new SceneInfoZL? CurrentScene
    {
        get => base.CurrentScene as SceneInfoZL;
        set => base.CurrentScene = value;
    }

    public override bool IsOnBattleScene => CurrentScene is { IsBattleScene: true };

    private static string ActiveSceneName => Platform.Scenes.Current.Name;

    public static void UnloadScene(string sceneName)
    {
        if (Platform.Scenes.Loaded.Any(scene => scene.Name == sceneName))
            Platform.Scenes.Unload(sceneName);
    }

    /// <summary>If the scene cannot be loaded, nothing changes.</summary>
    public void LoadScene(SceneInfoZL scene, Action? onComplete = null, bool sync = false, Action? onFail = null)
    {
        ArgumentNullException.ThrowIfNull(scene);
        // If the main menu is still waiting for its sounds, it must not open after this scene, for example after a logout.
        StopWaitingForAudio();
        InputEventManager.Instance.BlockMouseInput();
        try
        {
            ClearOverlays();
            var left = scene.IsBattleScene ? ScenesZL.WaitingForOpponent.SceneName : ActiveSceneName;
            AudioSystem.PostEvent(AudioEventsCache.GetExitSceneName(left));
            AudioSystem.PostEvent(AudioEventsCache.GetEnterLoadingSceneName(scene.SceneName));
            if (sync)
                ChangeSceneSync(scene, onComplete);
            else
                ChangeSceneAsync(scene, onComplete, onFail);
        }
        catch
        {
            // The player stays in the current scene and must be able to continue there.
            InputEventManager.Instance.UnblockMouseInput();
            throw;
        }
    }

    /// <summary>Opens the main menu as soon as its content and sounds have been loaded.</summary>
    public void LoadMainScene(Action? onComplete = null, Screenshot? screenshot = null)
    {
        if (AssetBundlesZl.Instance.IsEverythingReady || !TutorialsModel.Instance.AreAllTutorialBattlesFinished)
        {
            LoadMainSceneInternal(onComplete);
        }
        else
        {
            WaitingForDownloadScreen.Show(
                AssetBundlesZl.Instance.FetcherNonFirstRun, () => LoadMainSceneInternal(onComplete), screenshot);
        }
    }

    public void LeaveBattle()
    {
        if (!IsOnBattleScene)
            return;
        AudioResourcesLoader.UnloadBattleSounds();
        if (AudioSystem.IsInitialized)
        {
            AudioSystem.PostEvent("FLOW_BATTLE_END");
            if (BattleMaster.Instance.IsSpectating)
                AudioSystem.PostEvent("FLOW_REPLAY_END");
        }
        LoadScene(ScenesZL.BattleToMain, null, true);
    }

    public void Logout(bool deleteStorageKey, bool deleteKeychain)
    {
        Dispatch(BeforeLogout);
        // If the player leaves a battle by logging out, its sounds must be unloaded too.
        AudioResourcesLoader.UnloadBattleSounds();
        if (deleteStorageKey)
            LoginConstants.ForgetLogin();
        if (deleteKeychain)
            Storage.Instance.ClearKey(LoginConstants.GhostUserAndPhoneIdKey);
        LoginModel.Instance.Logout();
        LoadScene(OptionalModulesSettingsZL.Instance is { LogoutForceToRooot: false } ? ScenesZL.Login : ScenesZL.Root);
    }

    public void DeleteKeychain()
    {
        LoginConstants.ForgetLogin();
        Storage.Instance.ClearKey(LoginConstants.GhostUserAndPhoneIdKey);
    }

    private static void ClearOverlays()
    {
        TutorialOverlay.ClearAll();
        HintController.Instance.CloseAll(true);
    }

    private static void OnSceneChangeFinished(SceneInfoZL scene, Action? onComplete)
    {
        onComplete?.Invoke();
        AudioSystem.PostEvent(AudioEventsCache.GetExitLoadingSceneName(scene.SceneName));
        var music = TutorialsModel.Instance.AreAllTutorialBattlesFinished && scene.IsBattleScene
            ? AudioSettings.I?.GetBattlegroundMusic(scene.SceneName) ?? scene.SceneName
            : scene.SceneName;
        AudioSystem.PostEvent(AudioEventsCache.GetEnterSceneName(music));
        Services.CrashReporter.SetKey("scene", scene.SceneName);
        Services.PerformanceRecorder.BeginExperiment("Scene-" + scene.SceneName);
    }

    private void ChangeSceneAsync(SceneInfoZL scene, Action? onComplete, Action? onFail) => NSceneManager.Instance.LoadSceneAsync(
        scene.SceneFileName, LoadSceneMode.Single, () => FinishSceneChange(scene, onComplete), () =>
        {
            InputEventManager.Instance.UnblockMouseInput();
            onFail?.Invoke();
        });

    private void ChangeSceneSync(SceneInfoZL scene, Action? onComplete)
    {
        AnalyticsUtilTracker.SceneChangeStarted(scene.SceneID);
        SceneManagerZL.MakeSureAssetBundleIsLoadedForScene(scene.SceneFileName);
        NSceneManager.Instance.LoadScene(scene.SceneFileName);
        MainThreadInvoker.InvokeAfterFrames(FramesUntilASceneStands, () => FinishSceneChange(scene, onComplete));
    }

    private void FinishSceneChange(SceneInfoZL scene, Action? onComplete)
    {
        CurrentScene = scene;
        try
        {
            OnSceneChangeFinished(scene, onComplete);
            AnalyticsUtilTracker.SceneChangeEnded(scene.SceneID);
            Dispatch(SceneLoaded, new SceneLoadEventArgs(this, scene, true, true));
        }
        finally
        {
            InputEventManager.Instance.UnblockMouseInput();
        }
    }

    private void LoadMainSceneInternal(Action? onComplete)
    {
        StopWaitingForAudio();
        mainSceneLoadedCallback = onComplete;
        if (TutorialsModel.Instance.AreAllTutorialBattlesFinished)
        {
            AudioInitializer.OnIsInitializedChanged += OnAudioIsInitialized;
            if (AudioInitializer.SwitchMode(false, false))
            {
                PrepareMainScene();
                return;
            }
        }
        LoadScene(ScenesZL.MainMenu, onComplete);
    }

    private void StopWaitingForAudio()
    {
        AudioInitializer.OnIsInitializedChanged -= OnAudioIsInitialized;
        mainSceneLoadedCallback = null;
    }

    /// <summary>Reads the menu and paints its pictures while the sounds are replaced, which takes almost a second.</summary>
    private static void PrepareMainScene()
    {
        if (Platform.Content.Load<object>(ScenesZL.MainMenu.SceneFileName) is not SceneObject menu)
            return;
        var sprites = menu.GetComponentsInChildren<UISprite>().Select(sprite => sprite.mainTexture).Distinct();
        _ = Texture.DrawAhead([ArenaUtil.GetArenaBackground(UserModel.Instance.ArenaLevel), .. sprites], isShownSoon: true);
    }

    private void OnAudioIsInitialized(bool initialized)
    {
        if (initialized)
            LoadScene(ScenesZL.MainMenu, mainSceneLoadedCallback);
    }
}
