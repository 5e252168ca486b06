using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// Animates the appearance of the screen and of the opponent.
public sealed partial class WaitingForOpponentPopup
{
    private const float StartFadeInDuration = 0.2f;
    private const float MoveLeftRightWizardDuration = 0.2f;
    private const float ShowOpponentDuration = 1f;

    private const string FoundTrigger = "End";
    private const float VersusDelay = 0.2f;
    private const float VersusDuration = 0.2f;
    private const float VersusScale = 0.8f;

    private void PrepareAnimation()
    {
        opponentFlareVfx.Visible = false;
        leftWizardInfo.Parent!.Alpha = rightWizardInfo.Parent!.Alpha = 0;
        MainThreadInvoker.InvokeOnNextUpdate(() =>
        {
            if (this.Alive() && !isClosed)
                StartAnimation();
        });
    }

    private void StartAnimation()
    {
        estimatedTimeAmountGroup.Visible = showEstimatedGroup;
        opponentFlareVfx.Visible = true;
        if (!IsTutorialBattle)
            FadeAnimator.FadeIn(this, StartFadeInDuration);
        FadeAnimator.FadeIn(leftWizardInfo.Parent, MoveLeftRightWizardDuration);
        FadeAnimator.FadeIn(rightWizardInfo.Parent, MoveLeftRightWizardDuration);
        ShowFlare(false);
        replaySpinnerGroup.VisibleAndEnabled = Starter is { BattleData.IsReplay: true };
        if (!replaySpinnerGroup.Visible)
            FlyInVersus();
    }

    private void FlyInVersus()
    {
        AudioSystem.PostEvent("UI_MATCHMAKING_VS_FLY_IN");
        AddAnimation01(
            part =>
            {
                vsSprite.Alpha = part;
                // With a scale of 0 the centre could not be kept.
                vsSprite.ScaleFromCenter(VersusScale * Math.Max(part, 0.01f));
            },
            EasingFunctions.EaseInSine, VersusDuration, VersusDelay, callback: () =>
            {
                ShowFlare(true);
                AudioSystem.PostEvent("UI_MATCHMAKING_VS_FLY_HIT");
            });
    }

    private void ShowFlare(bool shown) => opponentFlareVfx.Object3dRoot?.Active = shown;

    private void UpdateViewOnOpponentFound(BattleInitializationData battleData)
    {
        DisableBackButton();
        FadeAnimator.FadeOut(backButton, 0.4f);
        opponentFlareVfx.Animator.OrNull()?.SetTrigger(FoundTrigger);
        // A challenged friend has been shown from the start.
        if (battleData.GameType == BattleType.Challenge && !GuildChatModel.Instance.IsChallengingGuild)
        {
            stateLabel.KeyTemplate = AcceptedKey;
        }
        else
        {
            ShowOpponent(battleData.RightPlayer.IsUser() ? battleData.LeftPlayer : battleData.RightPlayer);
            AnimateEstimatedTimeGroup();
            AnimateRightWizardInfo(battleData.IsTutorial ? 0 : rightWizardInfo.Width * 0.5f);
        }
        if (!battleData.IsTutorial)
            AudioSystem.PostEvent("UI_MATCHMAKING_PORTRAIT_SLIDE");
    }

    private void AnimateEstimatedTimeGroup()
    {
        var group = estimatedTimeAmountGroup;
        var start = group.Position;
        if (Starter is not ReconnectToActiveBattleStarter)
            group.MainLabelAsLocalizedLabel!.KeyTemplate = "waiting_for_opponent_found";
        AddAnimation01(
            part =>
            {
                group.MoveTo(start.x + group.Width * part, start.y);
                group.Alpha = 1 - part;
            },
            EasingFunctions.EaseOutSine, ShowOpponentDuration);
    }

    private void AnimateRightWizardInfo(float distance)
    {
        var end = rightWizardInfo.Position;
        rightWizardInfo.Alpha = 0;
        AddAnimation01(
            part =>
            {
                rightWizardInfo.MoveTo(end.x - distance * (1 - part), end.y);
                rightWizardInfo.Alpha = part;
            },
            EasingFunctions.EaseOutSine, ShowOpponentDuration,
            callback: () => AudioSystem.PostEvent("WIZARDS_VO_FEMALE_NARRATOR_PREPARE_FOR_BATTLE"));
    }
}
