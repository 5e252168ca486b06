using System.Diagnostics;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// Opens a battle in steps: first the waiting screen, then the battleground, its user interface and its objects.
public partial class NavigationZL
{
    private const int FramesForTheGui = 5;

    /// <summary>The scene is loaded in addition to the current one, which stays the current scene.</summary>
    public void LoadWaitingForOpponentScene(Action<WaitingForOpponentPopup>? onSceneLoaded)
    {
        var scene = ScenesZL.WaitingForOpponent.SceneFileName;
        ClearOverlays();
        AudioSystem.PostEvent(AudioEventsCache.GetExitSceneName(ActiveSceneName));
        AudioSystem.PostEvent(AudioEventsCache.GetEnterLoadingSceneName(scene));
        SceneManagerZL.MakeSureAssetBundleIsLoadedForScene(scene);
        NSceneManager.Instance.LoadSceneAsync(scene, LoadSceneMode.Additive, () => Guard(() =>
        {
            AudioSystem.PostEvent(AudioEventsCache.GetExitLoadingSceneName(scene));
            AudioSystem.PostEvent(AudioEventsCache.GetEnterSceneName(scene));
            AudioSystem.PostEvent("FLOW_MATCHMAKINGSCREEN_START");
            // If the starter was cancelled in the meantime, the popup has already closed itself.
            if (SceneObject.FindComponent<WaitingForOpponentPopup>() is not { } popup)
                return;
            popup.Show();
            onSceneLoaded?.Invoke(popup);
        }, BattleModel.Instance.ClearActiveBattleStarter), BattleModel.Instance.ClearActiveBattleStarter);
    }

    public void LoadBattleScene(WaitingForOpponentPopup popup, BattleInitializationData battleData)
    {
        var backdrop = Screenshot.NoBlur(popup);
        backdrop.SceneObject.AddComponent<DontDestroyerOnLoad>();
        new BattleLoad(this, backdrop, battleData).Begin(popup);
    }

    /// <summary>If a step fails, the player must not be left on a screen without a way to continue.</summary>
    private static void Guard(Action step, Action onFailure)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            NLog.FatalError("The battle could not be loaded.", error);
            onFailure();
        }
    }

    private sealed class BattleLoad(NavigationZL navigation, Screenshot backdrop, BattleInitializationData battleData)
    {
        private long begun;
        private bool isOver;

        public void Begin(WaitingForOpponentPopup popup)
        {
            navigation.Subscribe(BeforeLogout, Forget);
            popup.Close(false);
            After(FramesUntilASceneStands, LeaveMenu);
        }

        private void After(int frames, Action step) => MainThreadInvoker.InvokeAfterFrames(frames, () => Do(step));

        private void Do(Action step)
        {
            if (!isOver)
                Guard(step, GiveUp);
        }

        private void GiveUp()
        {
            if (isOver)
                return;
            Forget();
            BattleModel.Instance.ClearActiveBattleStarter();
            navigation.LoadMainScene();
        }

        /// <summary>Also called at a logout, because the next login may soon start another battle.</summary>
        private void Forget()
        {
            End();
            BattleMaster.Instance.Clear();
            if (backdrop.Alive())
                backdrop.Dispose();
        }

        private void End()
        {
            isOver = true;
            navigation.Unsubscribe(BeforeLogout, Forget);
        }

        private void LeaveMenu()
        {
            begun = Stopwatch.GetTimestamp();
            UnloadScene(ScenesZL.MainMenu.SceneName);
            // The memory can be released only when the old scene has been destroyed, because the scene refers to its pictures.
            After(FramesUntilASceneStands, ReleaseMemory);
        }

        private void ReleaseMemory()
        {
            UIDrawCall.DestroyIdle();
            AsyncUtil.ExecuteAsync(Platform.Content.ReleaseUnused(), () => Do(LoadBattleground), GiveUp);
        }

        private void LoadBattleground()
        {
            var scene = new SceneInfoZL(battleData.BattlegroundName ?? "", ScenesZL.Forest.SceneID, true);
            AudioSystem.PostEvent("FLOW_BATTLELOADINGSCREEN_START");
            SceneManagerZL.MakeSureAssetBundleIsLoadedForScene(scene.SceneFileName);
            if (!Platform.Scenes.Exists(scene.SceneFileName))
                throw new InvalidOperationException($"There is no battleground '{scene.SceneFileName}'.");
            navigation.LoadScene(scene, () =>
            {
                Track("BattleLoad", begun);
                After(FramesForTheGui, LoadGui);
            }, true);
        }

        private void LoadGui()
        {
            var start = Stopwatch.GetTimestamp();
            var scene = (battleData.IsReplay ? ScenesZL.BattleGuiReplay : ScenesZL.BattleGui).SceneFileName;
            SceneManagerZL.MakeSureAssetBundleIsLoadedForScene(scene);
            NSceneManager.Instance.LoadScene(scene, LoadSceneMode.Additive);
            if (battleData.IsTutorial)
                NSceneManager.Instance.LoadScene(ScenesZL.Tutorial.SceneFileName, LoadSceneMode.Additive);
            Track("BattleUILoad", start);
            start = Stopwatch.GetTimestamp();
            var simulator = BattleMaster.Instance.InitializeBattle(battleData);
            BattleMaster.Instance.InitializeBattleLayout(battleData);
            Track("BattleMasterInit", start);
            begun = Stopwatch.GetTimestamp();
            Services.PerformanceRecorder.StartTimer(nameof(BattleResourcesLoader));
            BattleResourcesLoader.Load(simulator, () => Do(StartBattle));
        }

        private void StartBattle()
        {
            Services.PerformanceRecorder.StopTimer(nameof(BattleResourcesLoader));
            Track("BattlePreloading", begun);
            AudioSystem.PostEvent("FLOW_BATTLELOADINGSCREEN_END");
            BattleMaster.Instance.InitializeBattleView();
            BattleMaster.Instance.InitializeBattleGraphics();
            MainThreadInvoker.InvokeOnNextUpdate(BattleMaster.Instance.StartTicking);
            AudioSystem.PostEvent("FLOW_MATCHMAKINGSCREEN_END");
            AudioSystem.PostEvent("FLOW_BATTLE_START");
            if (battleData.IsReplay)
                AudioSystem.PostEvent("FLOW_REPLAY_START");
            backdrop.FadeOut(1f);
            BattleModel.Instance.NotifyBattleSceneLoaded(BattleMaster.Instance.Simulator!);
            End();
        }

        private static void Track(string name, long since) =>
            AnalyticsZlTracker.Timer(name, (float)Stopwatch.GetElapsedTime(since).TotalMilliseconds);
    }
}
