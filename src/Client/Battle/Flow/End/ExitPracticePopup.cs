using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The menu during a battle with buttons to surrender or continue. In a replay the player can leave or continue, and after it
/// leave or watch it again. It is a panel of the battle's GUI and not a popup on the popup stack.
/// </summary>
public sealed class ExitPracticePopup : NGroup
{
    [Authored(Required = true)] private NComponent closeButton;
    [Authored(Required = true)] private NGroup exitButton;
    [Authored(Required = true)] private NGroup repeatButton;
    [Authored(Required = true)] private NComponent backgroundDisabler;
    [Authored(Required = true)] private NComponent descriptionLabel;
    [Authored] private NComponent? titleLabel;
    [Authored] private ReplayViewController? replayViewController;

    private bool isShownForEndReplay;

    private static BattleMaster Master => BattleMaster.Instance;

    public void Show(bool isEndReplay)
    {
        isShownForEndReplay = isEndReplay;
        BattleEndedPopup.CloseStartBanner();
        Fill(isEndReplay && Master.IsSpectating);
        if (Master.GameType is not (BattleType.Multiplayer or BattleType.Challenge))
            Master.Pause();
        VisibleAndEnabled = true;
        if (isEndReplay)
            replayViewController?.ReturnToDefaultState();
        else
            replayViewController?.PauseReplay();
    }

    public void Close()
    {
        VisibleAndEnabled = false;
        if (Master.IsPaused)
            Master.Resume();
        if (!isShownForEndReplay)
            replayViewController?.ResumeReplay();
    }

    /// <summary>Returns to the battle, or leaves a replay that has ended.</summary>
    public void GoBack()
    {
        if (isShownForEndReplay)
            OnExitClicked();
        else
            Close();
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(backgroundDisabler, MouseEvents.OnClick, OnBackgroundClicked);
        SafeSubscribe(closeButton, MouseEvents.OnClick, Close);
        SafeSubscribe(exitButton, MouseEvents.OnClick, OnExitClicked);
        SafeSubscribe(repeatButton, MouseEvents.OnClick, OnRepeatClicked);
    }

    private void Fill(bool replayIsOver)
    {
        // An online battle cannot be paused. Only its display stops while the opponent continues.
        var isOnline = !Master.IsSpectating && Master.GameType.IsOnline();
        titleLabel?.Label!.Text = NLocalization.Get(
            replayIsOver ? "exit_replay_popup_title"
            : isOnline ? "exit_online_popup_title"
            : "exit_practice_popup_title");
        descriptionLabel.Label!.Text = NLocalization.Get(
            replayIsOver ? "exit_replay_popup_repeat_description"
            : Master.IsSpectating ? "exit_replay_popup_description"
            : isOnline ? "exit_online_popup_description"
            : "exit_practice_popup_description");
        exitButton.MainLabel!.Label!.Text = NLocalization.Get("exit_practice_popup_exit_button");
        repeatButton.MainLabel!.Label!.Text = NLocalization.Get("exit_replay_popup_repeat");
        repeatButton.VisibleEnabledAndIncludeInLayout = replayIsOver;
        closeButton.VisibleEnabledAndIncludeInLayout = !replayIsOver;
        repeatButton.Parent!.ForceResize();
        closeButton.Parent!.ForceResize();
    }

    /// <summary>Has no effect at the end of a replay, where the player must choose a button.</summary>
    private void OnBackgroundClicked()
    {
        if (!isShownForEndReplay)
            Close();
    }

    private void OnExitClicked()
    {
        if (!Master.IsSpectating)
        {
            Master.Surrender();
        }
        else
        {
            if (!isShownForEndReplay)
                AnalyticsZlTracker.ReplayBattleEnd(Master.Simulator!.BattleData.Id, Master.Simulator.CurrentGameTimeMilliseconds);
            NavigationZL.Instance.LeaveBattle();
        }
        Close();
    }

    private void OnRepeatClicked()
    {
        if (BattleModel.Instance.BattleStarter is ReplayBattleStarter replay)
        {
            AudioSystem.PostEvent(GuiAudioSettingsZL.BattleUnloaded);
            AudioSystem.PostEvent(GuiAudioSettingsZL.ReplayUnloaded);
            BattleModel.Instance.StartMatchReplay(replay.ReplayData);
        }
        else
        {
            NavigationZL.Instance.LeaveBattle();
        }
        Close();
    }
}
