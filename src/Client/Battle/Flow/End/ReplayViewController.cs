using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The controls of a replay for pausing and changing the speed. It also raises the cards that the players touched.
/// </summary>
public sealed class ReplayViewController : BattleGUIController
{
    [Authored(Required = true)] private NGroup playPauseButton;
    [Authored(Required = true)] private UISprite playPauseSprite;
    [Authored(Required = true)] private NGroup timeScaleButton;

    /// <summary>The speeds in the order in which the button selects them.</summary>
    [Authored] private List<float> timeScales = [1];

    private int currTimeScaleIndex;

    /// <summary>The speed to restore when the menu that has paused the replay is closed.</summary>
    private float? pausedTimeScale;

    private static bool IsStopped => Clock.Scale == 0;

    public void PauseReplay()
    {
        if (pausedTimeScale != null)
            return;
        pausedTimeScale = Clock.Scale;
        Clock.Scale = 0;
        SetButtonState(false);
    }

    public void ResumeReplay()
    {
        if (pausedTimeScale is not { } scale)
            return;
        Clock.Scale = scale;
        pausedTimeScale = null;
        SetButtonState(true);
    }

    public void ReturnToDefaultState()
    {
        SetTimeScale(0);
        SetButtonState(false);
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(playPauseButton, MouseEvents.OnPress, OnPlayPauseButtonPress);
        SafeSubscribe(playPauseButton, MouseEvents.OnClick, OnPlayPauseButtonClick);
        SafeSubscribe(timeScaleButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_NAV_BUTTON_TIMESCALE_PRESS"));
        SafeSubscribe(timeScaleButton, MouseEvents.OnClick, OnTimeScaleButtonClick);
        SafeSubscribe(BattleMaster.Instance.UserPlayer!.InteractionHappened, OnInteractionHappened);
        SafeSubscribe(BattleMaster.Instance.OpponentPlayer!.InteractionHappened, OnInteractionHappened);
        SetTimeScale(0);
    }

    protected override void OnBattleEnded(EventArgs args)
    {
        base.OnBattleEnded(args);
        Clock.Scale = 1;
    }

    private static void OnPlayPauseButtonPress(EventArgs args)
    {
        if (args is PressArgs { IsDown: true })
            AudioSystem.PostEvent(BattleMaster.Instance.IsPaused ? "UI_REPLAY_PLAY_PRESS" : "UI_REPLAY_PAUSE_PRESS");
    }

    private static void OnInteractionHappened(Interaction touch)
    {
        if (touch.type != (int)InteractionScheduler.InteractionType.TapToggleCard
            || BattleSpellcastingController.GetInstance(touch.owner) is not { Wizard: { } wizard } hand
            || wizard.Deck.GetCard(touch.cardIndex) is not { SpellType: not SpellType.Deck_DrawNextCard } card)
        {
            return;
        }
        if (hand.CardInHandList.GetCardRenderer(card) is { } shown)
            shown.Selected = !shown.Selected;
    }

    private void SetTimeScale(int index)
    {
        currTimeScaleIndex = index;
        Clock.Scale = timeScales[index];
        timeScaleButton.MainLabel!.Label!.Text = NLocalization.Get("replay_popup_timescale_text").SwapPlaceholders(Clock.Scale);
        AudioSystem.SetParameter("RTPC_REPLAY_SPEED", Clock.Scale);
    }

    private void SetButtonState(bool clickable) => playPauseButton.Clickable = timeScaleButton.Clickable = clickable;

    private void OnPlayPauseButtonClick()
    {
        if (!BattleModel.Instance.IsActiveBattle)
            return;
        var play = IsStopped;
        AudioSystem.PostEvent(play ? "UI_REPLAY_PLAY_RELEASE" : "UI_REPLAY_PAUSE_RELEASE");
        Clock.Scale = play ? timeScales[currTimeScaleIndex] : 0;
        playPauseSprite.SpriteName = play ? "ui_icon_pause" : "ui_icon_play";
        if (play)
            BattleMaster.Instance.Resume();
        else
            BattleMaster.Instance.Pause();
    }

    private void OnTimeScaleButtonClick()
    {
        if (!BattleModel.Instance.IsActiveBattle)
            return;
        AudioSystem.PostEvent("UI_NAV_BUTTON_TIMESCALE_RELEASE");
        if (!IsStopped)
            SetTimeScale((currTimeScaleIndex + 1) % timeScales.Count);
    }
}
