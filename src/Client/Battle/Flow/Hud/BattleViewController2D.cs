using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The root of the battle's GUI. It fades the GUI in and out, opens the menu and shows the result after the battle.
/// </summary>
public class BattleViewController2D : BattleGUIController
{
    public const float GuiFadeInAnimationDuration = 0.4f;

    /// <summary>The time in seconds from the initialisation of the battle until the GUI appears.</summary>
    public const float CloudAnimationDuration = 1.2f;

    private const float WaitingPopupDelay = 1f;
    private const float ResultDelay = 3.2f;

    /// <summary>In seconds. A replay has no final camera movement to wait for.</summary>
    private const float ReplayMenuDelay = 2.5f;

    private const float CardInfoFadeDuration = 0.2f;

    /// <summary>On narrower screens there is no room for the timer between the wizards' panels.</summary>
    private static readonly Dimension RoomForTimer = new(1250f);

    [Authored(Required = true)] private WizardBattleStatusController rightWizardInfoGroup;
    [Authored(Required = true)] private CardRenderer castedCardInfo;
    [Authored(Required = true)] private NGroup guiContainer;
    [Authored] private NGroup? battleTimer;
    [Authored(Required = true)] private NGroup root2D;
    [Authored(Required = true)] private ExitPracticePopup exitPracticePopup;
    [Authored] private NComponent? pauseButton;
    [Authored(Required = true)] private OvertimeStartedIndicator overtimeStartedIndicator;

    /// <summary>The timer's position below the panels, or the usual one while that is in use.</summary>
    private NLayoutSize otherTimerTop = new Dimension(98f);

    /// <summary>The result that will be shown next.</summary>
    private BattleEndArgs? coming;

    public static BattleViewController2D? Instance { get; private set; }

    /// <summary>True while a human opponent has not connected yet.</summary>
    public static bool BattleWaitingForOpponentShouldBeVisible =>
        Master is { UserPlayer: not null, OpponentPlayer: not AIWizardPlayer, State: BattleState.BattleInitialized };

    /// <summary>Lies below all other components, so touching it means touching the battlefield.</summary>
    public NGroup Root2D => root2D;

    public bool IsMenuOpen => exitPracticePopup.VisibleAndEnabled;

    private static BattleMaster Master => BattleMaster.Instance;

    /// <summary>Battles against other players and tutorial battles cannot be paused.</summary>
    private static bool ShouldShowPauseButton =>
        Master.GameType is not (BattleType.Multiplayer or BattleType.Challenge or BattleType.LiveEventBattle)
        && (!LoginModel.Instance.IsLoggedIn || TutorialsModel.Instance.AreAllTutorialBattlesFinished
            || Master.Simulator is { BattleData.IsPractice: true });

    public static void CheckIfBattleWaitingShouldBeDisplayed()
    {
        if (BattleWaitingForOpponentShouldBeVisible)
            BattleWaitingToConnectPopup.Show();
        else
            BattleWaitingToConnectPopup.Close();
    }

    public void ShowGUI() => FadeAnimator.FadeIn(guiContainer, GuiFadeInAnimationDuration);

    public void HideGUI() => FadeAnimator.FadeOut(guiContainer, GuiFadeInAnimationDuration);

    /// <summary>Handles the press event of a card. A large version of the card is shown next to it while it is held.</summary>
    public void OnCastedCardPressed(EventArgs args)
    {
        if (args is not PressArgs { OriginalTarget: BaseCardRenderer pressed } press)
            return;
        FadeAnimator.Fade(castedCardInfo, press.IsDown, CardInfoFadeDuration);
        if (!press.IsDown)
            return;
        castedCardInfo.Data = pressed.Card;
        castedCardInfo.SetPivotPosition(pressed.PivotPosition(0.5f + 0.5f * TowardsMiddle(pressed), 0f), 0.5f, 0f);
        castedCardInfo.MoveBy(0.55f * castedCardInfo.Width * TowardsMiddle(castedCardInfo), 0f);

        static float TowardsMiddle(NComponent component) => component.Transform.Position.x <= 0f ? 1f : -1f;
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        Instance = this;
    }

    protected override void OnStart()
    {
        BackButtonNavigation.Instance.DisableClosingApplication = true;
        exitPracticePopup.VisibleAndEnabled = false;
        MakeInvisible(guiContainer);
        MakeInvisible(battleTimer);
        SetUpPauseButton(ShouldShowPauseButton);
        FitScreen(static () => Screen.Width < RoomForTimer.ActualValue, () =>
        {
            battleTimer?.LayoutSettings!.TopOffset.Exchange(ref otherTimerTop);
            battleTimer?.Parent?.ForceResize();
        });
        InvokeAfterSeconds(WaitingPopupDelay, CheckIfBattleWaitingShouldBeDisplayed);
        if (Master.Simulator is { } simulator)
            SafeSubscribe(simulator, OvertimeModel.OvertimeStarted, overtimeStartedIndicator.Show);
    }

    protected override void OnBattleInitialized()
    {
        base.OnBattleInitialized();
        InvokeAfterSeconds(CloudAnimationDuration, EnableBattleUI);
        rightWizardInfoGroup.Wizard = Master.OpponentPlayer;
    }

    protected override void OnBattleStarted() => CheckIfBattleWaitingShouldBeDisplayed();

    protected override void OnBattleEnded(EventArgs args)
    {
        var result = (BattleEndArgs)args;
        AudioSystem.PostEvent(result.UserIsWinner ? "FLOW_INGAME_BATTLE_WON" : "FLOW_INGAME_BATTLE_LOST");
        coming = result;
        InvokeAfterSeconds(Master.IsSpectating ? ReplayMenuDelay : ResultDelay, ShowResult);
        SafeSubscribe(root2D, MouseEvents.OnClick, SkipFinale);
        HideGUI();
        // The hidden buttons must be disabled too. Otherwise the menu could open below the result.
        guiContainer.Enabled = false;
        battleTimer?.Enabled = false;
        FadeAnimator.FadeOut(battleTimer, GuiFadeInAnimationDuration);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (Instance == this)
            Instance = null;
    }

    private static void MakeInvisible(NGroup? group)
    {
        group?.Enabled = false;
        group?.Alpha = UIWidget.PseudoInvisibilityInTermsOfAlpha;
    }

    private void SetUpPauseButton(bool show)
    {
        if (!show && battleTimer?.Layout is NHorizontalLayout row)
            row.HorizontalAlignOfChildren = NLayout.HorizontalAlignType.Center;
        pauseButton?.VisibleEnabledAndIncludeInLayout = show;
        pauseButton?.Parent?.ForceResize();
        SafeSubscribe(BackButtonNavigation.Instance, BackButtonNavigation.BackButtonClicked, OnBackKey);
        if (!show || pauseButton == null)
            return;
        SafeSubscribe(pauseButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_NAV_BUTTON_PAUSEMENUITEM_PRESS"));
        SafeSubscribe(pauseButton, MouseEvents.OnClick, OnMenuButtonClicked);
    }

    private void EnableBattleUI()
    {
        if (Master.BattleHasEnded)
            return;
        FadeAnimator.FadeIn(battleTimer, GuiFadeInAnimationDuration, callback: () => battleTimer!.Enabled = true);
        FadeAnimator.FadeIn(guiContainer, GuiFadeInAnimationDuration, callback: () => guiContainer.Enabled = true);
    }

    /// <summary>
    /// Closes the menu if it is open. Otherwise a selected card returns to the hand. Without one, or in a replay, the menu opens,
    /// or a message says that the battle continues.
    /// </summary>
    private void OnBackKey()
    {
        if (exitPracticePopup.VisibleAndEnabled)
        {
            exitPracticePopup.GoBack();
        }
        else if (CardRendererSelectable.SelectedCard != null && !Master.IsSpectating)
        {
            BattleSpellcastingController.CancelDrag();
            CardRendererSelectable.DeselectAll();
        }
        else if (pauseButton is { Visible: true })
        {
            if (pauseButton.IsWithinReach)
                OnMenuButtonClicked();
        }
        // A lesson that waits for the player has paused the battle.
        else if (Master is { BattleHasEnded: false, IsPaused: false })
        {
            BattleToaster.Toast(NLocalization.Get("battle_cannot_pause"));
        }
    }

    private void OnMenuButtonClicked()
    {
        AudioSystem.PostEvent("UI_NAV_BUTTON_PAUSEMENUITEM_RELEASE");
        exitPracticePopup.Show(false);
    }

    private void SkipFinale()
    {
        if (coming != null && BattleCameraController.SkipFinale())
            ShowResult();
    }

    private void ShowResult()
    {
        if (coming is not { } result)
            return;
        coming = null;
        if (Master.IsSpectating)
        {
            exitPracticePopup.Show(true);
            return;
        }
        BattleEndedPopup.ShowEndBattle(result);
        HideGUI();
        AudioSystem.PostEvent(
            result.UserIsWinner ? GuiAudioSettingsZL.WinningsPopupVictory : GuiAudioSettingsZL.WinningsPopupDefeat);
    }
}
