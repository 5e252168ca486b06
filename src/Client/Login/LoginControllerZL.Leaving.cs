namespace Gloamcraft.Client;

// Leaves the login scene: first the versions required by the server are loaded, then a running battle, a tutorial or the main
// menu is opened.
public sealed partial class LoginControllerZL
{
    private const int SessionToTrack = 3;
    private const int TriesBeforeAsking = 2;
    private const string NetworkProblemsScene = "NetworkProblems";
    private const string SessionNumberKey = "SessionNumber";

    private bool downloadRetryPopupShown;

    public override void OnLoginDone()
    {
        var login = LoginModel.Instance;
        if (VersionSettings.Instance.ApplicationVersion < login.ClientVersion)
        {
            loginManager?.HandleInterrupt(LoginInterruptCode.AppUpdateForce);
            return;
        }
        // The settings are fetched again after each logout, but the loaded game mechanics may still be outdated.
        if (GameMechanicsLoader.IsDone && GameMechanicsLoader.LoadedVersion >= login.GameMechanicsVersion)
        {
            LoadNextScene();
            return;
        }
        if (VersionSettingsZL.Instance is { } versions)
            versions.GameMechanicsVersion = login.GameMechanicsVersion;
        GameMechanicsLoader.UnloadMechanics();
        GameMechanicsLoader.Fetch();
        NEngineEvents.Update += WaitForMechanics;
    }

    private void WaitForMechanics()
    {
        if (GameMechanicsLoader.IsDone)
        {
            NEngineEvents.Update -= WaitForMechanics;
            FillModelsAgain();
            LoadNextScene();
        }
        else if (!GameMechanicsLoader.HasFailed)
        {
            return;
        }
        else if (GameMechanicsLoader.TryCount <= TriesBeforeAsking)
        {
            GameMechanicsLoader.Fetch();
        }
        else if (!downloadRetryPopupShown)
        {
            downloadRetryPopupShown = true;
            ApplicationStarterZL.CreateDownloadFailedPopup(() =>
            {
                GameMechanicsLoader.TryCount = 0;
                downloadRetryPopupShown = false;
            });
        }
    }

    /// <summary>
    /// Fills the models again, because they were filled with the old records and may lack data that those did not know.
    /// </summary>
    private static void FillModelsAgain()
    {
        if (LoginModel.Instance.LastResponse is not { } response)
            return;
        CardModel.Instance.Initialize(response);
        WizardModel.Instance.Initialize(response);
        QuestModel.Instance.Initialize(response);
    }

    private void LoadNextScene()
    {
        SceneManagerZL.MakeSureAssetBundleIsLoadedForScene(NetworkProblemsScene);
        NSceneManager.Instance.LoadScene(NetworkProblemsScene, LoadSceneMode.Additive);
        CountSession();
        var tutorials = TutorialsModel.Instance;
        var battle = LoginModel.Instance.ActiveBattleId;
        if (tutorials.AreAllTutorialBattlesFinished && !string.IsNullOrWhiteSpace(battle))
        {
            ReconnectTo(battle);
            return;
        }
        LoginModel.Instance.ActiveBattleId = null;
        if (tutorials.AreAllTutorialBattlesFinished || tutorials.IsFirstBattleFinished)
            NavigationZL.Instance.LoadMainScene();
        else
            BeginFirstLesson();
    }

    /// <summary>
    /// Asks at each start of the program until the first lesson is won, so that a wrong click on "New player" costs nothing.
    /// </summary>
    private static void BeginFirstLesson()
    {
        if (AccountRecovery.IsNewcomer || !AccountRecovery.IsLikely)
        {
            TutorialsModel.Instance.StartNextTutorialBattle();
            return;
        }
        AccountRecovery.Ask(static hasPlayed =>
        {
            if (hasPlayed)
                AccountRecovery.Load();
            else
                TutorialsModel.Instance.StartNextTutorialBattle();
        });
    }

    private void ReconnectTo(string battle)
    {
        if (!BattleModel.Instance.ReconnectToActiveBattle(battle))
            NavigationZL.Instance.LoadMainScene();
        else
            BattleModel.Instance.Subscribe(BattleModel.GameStateChanged, OnBattleStateChanged);
    }

    /// <summary>
    /// The battle may end before the player has joined it. The main menu is opened then, because the login screen has no way
    /// to continue.
    /// </summary>
    private void OnBattleStateChanged()
    {
        if (BattleModel.Instance.IsWaitingForBattle)
            return;
        BattleModel.Instance.Unsubscribe(BattleModel.GameStateChanged, OnBattleStateChanged);
        if (!BattleModel.Instance.IsActiveBattle && NavigationZL.Instance.CurrentScene?.SceneID == ScenesZL.Login.SceneID)
            NavigationZL.Instance.LoadMainScene();
    }

    private static void CountSession()
    {
        var before = Preferences.GetInt(SessionNumberKey);
        Preferences.Set(SessionNumberKey, before + 1);
        if (before + 1 == SessionToTrack)
            AppsFlyerWrapperZL.trackEvent("third_session");
    }
}
