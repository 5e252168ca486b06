using System.Globalization;
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The screen between the wish for a battle and its beginning: the player on the left, the opponent on the right once there is
/// one. It lies over the scene that asked for it, and the active starter tells it what to do.
/// </summary>
public sealed partial class WaitingForOpponentPopup : NGroup, ICheckedContent
{
    private const string EmptyPopupPath = "UIPrefabs/WaitingForOpponent/EmptyPopup";
    private const string AcceptedKey = "challenge_friend_waiting_for_opponent_screen_accepted";
    private const string RejoiningKey = "waiting_for_opponent_rejoining";

    /// <summary>Above all popups.</summary>
    private const int Depth = 180;

    /// <summary>Seconds in which the player can look at the opponent.</summary>
    private const double TimeUntilBattle = 1.2;

    [Authored(Required = true)] private UserInfoGroup leftWizardInfo;
    [Authored(Required = true)] private UserInfoGroup rightWizardInfo;
    [Authored(Required = true)] private NGroup searchingInfoForOpponent;
    [Authored(Required = true)] private NGroup estimatedTimeAmountGroup;
    [Authored(Required = true)] private NLocalizedLabel stateLabel;
    [Authored(Required = true)] private NLocalizedLabel hintLabel;
    [Authored(Required = true)] private NComponent vsSprite;
    [Authored(Required = true)] private NComponent6D opponentFlareVfx;
    [Authored(Required = true)] private NComponent backButton;
    [Authored(Required = true)] private NGroup replaySpinnerGroup;
    [Authored(Required = true)] private NComponent arenaBackgroundTexture;

    /// <summary>Keeps the back key and taps from what lies below.</summary>
    private Popup? emptyPopup;

    /// <summary>What was on screen before, and is hidden meanwhile.</summary>
    private NComponent? coveredScreen;

    private bool showEstimatedGroup = true;
    private bool headerIsFadedOut;
    private bool isClosed;

    private static BattleStarter? Starter => BattleModel.Instance.BattleStarter;
    private static bool IsTutorialBattle => Starter is { BattleData.IsTutorial: true };

    /// <summary>Its scene has loaded.</summary>
    public void Show()
    {
        if (isClosed || ApplicationHeaderController.Instance is not { } header)
            return;
        header.FadeOut(0.1f);
        headerIsFadedOut = true;
    }

    public void EnableBackButton() => backButton.Enabled = true;

    public void DisableBackButton() => backButton.Enabled = false;

    public void HideAndDisableBackButton() => backButton.VisibleAndEnabled = false;

    public void HideAndDisableEstimateGroup() => estimatedTimeAmountGroup.VisibleAndEnabled = showEstimatedGroup = false;

    public void ShowOpponentAndLoadBattle(BattleInitializationData battleData)
    {
        var starter = Starter;
        InvokeAfterSeconds(TimeUntilBattle, () =>
        {
            // A lost session takes the starter away, and its battle with it.
            if (Starter == starter)
                NavigationZL.Instance.LoadBattleScene(this, battleData);
            else
                ReturnToMainMenu();
        });
        if (!battleData.IsReplay)
            UpdateViewOnOpponentFound(battleData);
        if (starter is ReconnectToActiveBattleStarter)
            AudioInitializer.SwitchMode(false, true);
    }

    public void ReturnToMainMenu() => Close(true);

    /// <param name="unloadScene">False when the battle's scene is about to take the place of all others.</param>
    public void Close(bool unloadScene)
    {
        if (isClosed)
            return;
        isClosed = true;
        UnsubscribeAll();
        ShowFlare(false);
        Destroy(SceneObject);
        if (unloadScene)
            UncoverSceneBelow();
        else
            BackButtonNavigation.Instance.DisableClosingApplication = true;
        emptyPopup.OrNull()?.Close(true);
    }

    public void Check(Action<string> report)
    {
        opponentFlareVfx.GetComponentInChildren<StateMachine>(true).ExpectParameters(report, FoundTrigger);
        var arenas = SettingsProvider.DefaultProvider.ArenaSettings?.AvailableArenas ?? [];
        foreach (var arena in arenas.Prepend(0).Where(arena => !Platform.Content.Exists(ArenaUtil.BackgroundPath(arena))))
            report($"Arena {arena} has no background.");
    }

    protected override void OnStart()
    {
        base.OnStart();
        SceneObject.AddComponent<MainScreenActionRelease>();
        if (Starter is not { } starter)
        {
            ReturnToMainMenu();
            return;
        }
        CoverSceneBelow();
        Resize(DisplayChangeMonitor.ScreenWidth, DisplayChangeMonitor.ScreenHeight);
        MoveTo(0, 0);
        Initialize(starter.BattleData);
        SafeSubscribe(backButton, MouseEvents.OnPress, AudioUtil.OnBackButtonPress);
        SafeSubscribe(backButton, MouseEvents.OnClick, OnCloseButtonClicked);
        SafeSubscribe(BackButtonNavigation.Instance, BackButtonNavigation.BackButtonClicked, OnBackKey);
        PrepareAnimation();
        GuiUtil.SetPanel(vsSprite.Parent!, Depth);
        starter.NotifyWaitingForOpponentSceneLoaded(this);
    }

    private void CoverSceneBelow()
    {
        if (ScreenshotTarget.Instance?.MyComponent is { VisibleAndEnabled: true } screen)
            (coveredScreen = screen).VisibleAndEnabled = false;
        emptyPopup = GuiUtil.InstantiatePopup(EmptyPopupPath)!;
        emptyPopup.DisplayPopup();
        UIGroomingCommands.CompressPanelDepths(emptyPopup.MyComponent);
    }

    private void UncoverSceneBelow()
    {
        Screenshot.FadeOutScreen(this, false, 0.25f);
        if (coveredScreen.Alive())
            coveredScreen.VisibleAndEnabled = true;
        MainThreadInvoker.InvokeAfterFrames(1, () =>
        {
            if (headerIsFadedOut)
                ApplicationHeaderController.Instance?.FadeIn();
            AudioSystem.PostEvent(AudioEventsCache.GetExitSceneName(ScenesZL.WaitingForOpponent.SceneName));
            NavigationZL.UnloadScene(ScenesZL.WaitingForOpponent.SceneName);
            AudioSystem.PostEvent(AudioEventsCache.GetEnterSceneName(Scenes.Current.Name));
        });
    }

    /// <summary>The left panel always shows the player, also before a battle of others.</summary>
    private void Initialize(BattleInitializationData battleData)
    {
        var (own, other) = battleData.LeftPlayer.IsUser()
            ? (battleData.LeftPlayer, battleData.RightPlayer)
            : (battleData.RightPlayer, battleData.LeftPlayer);
        arenaBackgroundTexture.Texture!.mainTexture = ArenaUtil.GetArenaBackground((own?.UserInfo as UserInfo)?.ArenaLevel ?? 0);
        leftWizardInfo.Data = UserModel.Instance.UserInfo;
        if (battleData.GameType == BattleType.Challenge)
            InitializeForChallengeFriend(other, battleData.RightPlayer?.Wizard != null);
        else if (battleData.IsReplay)
            InitializeForReplay(other);
        else if (battleData.IsTutorial)
            InitializeForTutorialBattle();
        else
            InitializeForMatch();
    }

    private void InitializeForMatch()
    {
        if (Starter is ReconnectToActiveBattleStarter)
            estimatedTimeAmountGroup.MainLabelAsLocalizedLabel!.KeyTemplate = RejoiningKey;
        InitHints();
    }

    private void InitializeForChallengeFriend(PlayerInitializationData? friend, bool isAccepted)
    {
        ShowOpponent(friend);
        ShowState(isAccepted ? AcceptedKey : "challenge_friend_waiting_for_opponent_screen_waiting");
        HideAndDisableEstimateGroup();
        hintLabel.Parent!.Visible = false;
    }

    private void InitializeForReplay(PlayerInitializationData? other)
    {
        ShowOpponent(other);
        HideAndDisableEstimateGroup();
        ShowState("battle_history_waiting_for_opponent_screen_title");
        hintLabel.KeyTemplate = "battle_history_waiting_for_opponent_screen_hint";
    }

    private void InitializeForTutorialBattle()
    {
        hintLabel.Parent!.Visible = false;
        foreach (var panel in new[] { leftWizardInfo, rightWizardInfo })
        {
            panel.RatingLabel!.Parent!.VisibleEnabledAndIncludeInLayout = false;
            panel.Parent!.ForceResize();
        }
    }

    private void InitHints()
    {
        var tutorials = TutorialsModel.Instance;
        if (tutorials.CurrentTutorialBattle is { IsRigged: false })
        {
            hintLabel.KeyTemplate = string.Create(
                CultureInfo.InvariantCulture, $"waiting_for_opponent_hint_tutorial_{tutorials.CurrentTutorialBattleId + 1}");
        }
        else
        {
            RotateHints();
        }

        hintLabel.Alpha = 0;
        FadeAnimator.FadeIn(hintLabel, 0.7f);
    }

    private void RotateHints()
    {
        var order = HintsSettings.ShuffleAllHints();
        if (order.Count == 0)
            return;
        var shown = 0;
        hintLabel.LocalizationMethod = () => BattleHints.Text(order[++shown % order.Count]);
        Repeat(ClientSettingsProvider.HintsSettings!.RefreshDuration, () => FadeAnimator.FadeOut(hintLabel, 0.4f, 0, () =>
        {
            hintLabel.Localize();
            FadeAnimator.FadeIn(hintLabel, 0.4f);
        }));
    }

    private void ShowOpponent(PlayerInitializationData? opponent)
    {
        searchingInfoForOpponent.Visible = false;
        rightWizardInfo.Data = opponent?.UserInfo;
        if (opponent is { IsBot: true })
            rightWizardInfo.Avatar?.ShowFace(AvatarUtils.FaceOf(opponent.WizardType, left: false));
        rightWizardInfo.Alpha = 1;
    }

    private void ShowState(string key)
    {
        stateLabel.VisibleAndEnabled = true;
        stateLabel.KeyTemplate = key;
    }

    private void OnBackKey()
    {
        if (backButton.IsWithinReach)
            OnCloseButtonClicked();
    }

    private void OnCloseButtonClicked()
    {
        // The opponent may have come between press and release.
        if (!backButton.Enabled)
            return;
        AudioUtil.PostBackButtonReleased();
        DisableBackButton();
        if (Starter is { } starter)
        {
            starter.ExitMatchmaking();
            return;
        }
        EngineLog.Error("Battle starter is deleted !?");
        ReturnToMainMenu();
    }
}
