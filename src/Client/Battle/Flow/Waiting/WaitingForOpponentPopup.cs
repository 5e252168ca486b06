using System.Globalization;
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The screen that is shown while a battle is being prepared. The player is on the left, and the opponent appears on the
/// right. It covers the previous scene, and the active starter controls it.
/// </summary>
public sealed partial class WaitingForOpponentPopup : NGroup, ICheckedContent
{
    private const string EmptyPopupPath = "UIPrefabs/WaitingForOpponent/EmptyPopup";
    private const string AcceptedKey = "challenge_friend_waiting_for_opponent_screen_accepted";
    private const string RejoiningKey = "waiting_for_opponent_rejoining";

    /// <summary>Above all popups.</summary>
    private const int Depth = 180;

    /// <summary>The time in seconds for which the opponent is shown before the battle starts.</summary>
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

    /// <summary>An invisible popup that keeps the back key and taps from reaching the screens below.</summary>
    private Popup? emptyPopup;

    /// <summary>The previous screen, which is hidden while this one is open.</summary>
    private NComponent? coveredScreen;

    private bool showEstimatedGroup = true;
    private bool headerIsFadedOut;
    private bool isClosed;

    private static BattleStarter? Starter => BattleModel.Instance.BattleStarter;
    private static bool IsTutorialBattle => Starter is { BattleData.IsTutorial: true };

    /// <summary>Called when the scene has been loaded.</summary>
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
            // If the session was lost, the starter has been removed and its battle does not take place.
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

    /// <param name="unloadScene">False if the battle's scene is about to replace all other scenes.</param>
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
        FullScreenAddon.AddTo(this);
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

    /// <summary>The left panel always shows the player, except in a replay of other players.</summary>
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
        // The opponent may have been found between the press and the release of the button.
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
