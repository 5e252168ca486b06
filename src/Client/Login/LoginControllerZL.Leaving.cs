namespace Gloamcraft.Client;

// Out of the login: the versions that the server demands, then a running battle, a tutorial or the main menu.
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
        // The settings are fetched anew after each logout, while the records may still be the old ones.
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

    /// <summary>They hold old records, or only what those let through.</summary>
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
            tutorials.StartNextTutorialBattle();
    }

    private void ReconnectTo(string battle)
    {
        if (!BattleModel.Instance.ReconnectToActiveBattle(battle))
            NavigationZL.Instance.LoadMainScene();
        else
            BattleModel.Instance.Subscribe(BattleModel.GameStateChanged, OnBattleStateChanged);
    }

    /// <summary>The battle has ended before anybody got there: nobody shall be left on this screen.</summary>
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
