/*
 * Brings the displayed wins and defeats up to new values, and then decides whether the chest has
 * to be claimed. The static Show methods and OnModelUpdated start one of the three flows. Begin
 * stores the new counts, the flow plays its animations, and Finish leads to OnFlowFinish, which
 * redraws the screen and may start ChestClaimFlow. The end of the event calls OnFlowFinish
 * directly, so it can also run in the middle of a flow.
 */
using System.Collections;

namespace Gloamcraft.Client;

/// <summary>
/// The animations after entering the screen, after a win and after a defeat. Each ends with <see cref="OnFlowFinish"/>.
/// </summary>
public sealed partial class LiveEventScreen
{
    private const float SecondsBetweenCalls = 4;

    /// <summary>The distance of the main button from the centre, from 1 to 0.</summary>
    [Authored(Required = true)] public AnimationCurve ClaimButtonAnimation;

    /// <summary>In seconds from the start of the animation for a win.</summary>
    [Authored] public float WinsLabelStart, ProgressBarStart, DingLabelStart;

    /// <summary>
    /// True while ChestClaimFlow runs, so that a repeated OnFlowFinish does not start a second
    /// loop.
    /// </summary>
    private bool isCallingToChest;

    private IEnumerator NormalEnterFlow()
    {
        yield return Begin(Model.CurrentProgress, Model.CurrentFails, pause: 0.2f);
        // Without a win there is no segment: level 0 would look up index -1 and log an error.
        if (CurrentProgress > 0)
            yield return ProgressGroup.ReadyClaimAnimation(CurrentProgress);
        yield return Model.AskClientToBuyExtraLife ? ExtraLifeGroup.WannaBuyALife() : ProgressGroup.PreviewMilestoneRewards();
        AnimateGraynessIfNeeded();
        yield return Finish(pause: 0.85f);
    }

    private IEnumerator WinFlow(int progress, int fails)
    {
        yield return Begin(progress, fails, pause: 0.2f);
        // The two delayed calls do not hold up the flow, so the label, the reward and the bar can
        // overlap, depending on the authored times.
        InvokeAfterSeconds(WinsLabelStart, () => IncreaseWinsAnimation(progress));
        InvokeAfterSeconds(DingLabelStart, () => RewardDiffGroup.AnimatedUpdate(progress, CurrentRewardGroup));
        yield return new WaitForSeconds(ProgressBarStart);
        yield return ProgressGroup.AnimateProgressTo(progress);
        yield return Finish(pause: 0.5f);
    }

    private IEnumerator DefeatFlow(int progress, int fails)
    {
        yield return Begin(progress, fails, pause: 0.5f);
        AudioSystem.PostEvent(LiveEventAudio.Loss);
        // With 3 original lives, the second defeat plays on the list's cell 1, and a fourth on the
        // extra life.
        var life = fails > Model.OriginalMaxFails ? ExtraLifeGroup : ListOfFailures.GetRendererForIndex(fails - 1);
        if (life is LiveEventFailRenderer lost)
            yield return lost.PlayDefeatAnimation();
        AnimateGraynessIfNeeded();
        yield return ExtraLifeGroup.WannaBuyALife();
        // The offer may have taken a while, so IsOutOfLives is compared with the current
        // Model.MaxFails again.
        AnimateGraynessIfNeeded();
        yield return Finish(pause: 0.6f);
    }

    private IEnumerator Begin(int progress, int fails, float pause)
    {
        // The counts are stored before the first wait. OnModelUpdated compares the model with
        // them, so an update with the same counts does not start the flow again.
        CurrentProgress = progress;
        CurrentFails = fails;
        yield return null;
        yield return new WaitForSeconds(pause);
    }

    private IEnumerator Finish(float pause)
    {
        yield return new WaitForSeconds(pause);
        OnFlowFinish();
    }

    private void OnFlowFinish()
    {
        if (isLeaving)
            return;

        Refresh();
        if (!NeedsToClaimReward)
            return;

        ShowChestFace(true);
        if (!isCallingToChest)
            StartRoutine(ChestClaimFlow());
    }

    private IEnumerator ChestClaimFlow()
    {
        isCallingToChest = true;
        AudioSystem.PostEvent(LiveEventAudio.ChestShow);
        if (EditDeckButton.Visible)
        {
            EditDeckButton.AddAnimation(
                scale => EditDeckButton.ScaleFromCenter(scale), Game.GeneralSettings!.BounceOutAnimation!,
                () => EditDeckButton.Visible = false);
            // The button is disabled and leaves the layout at once, but stays visible until the
            // callback above, so that its shrinking can be seen.
            EditDeckButton.EnableAndIncludeInLayout = false;
        }

        // Read once before the animation, because PlaceMainButton overwrites it at each step. From
        // 130, a curve value of 0.5 gives 65, and 0 gives the centre.
        var offset = BattleButton.LayoutSettings!.CenterHorizontalOffset.Value;
        BattleButton.AddAnimation(part => PlaceMainButton(offset * part), ClaimButtonAnimation);
        yield return new WaitForSeconds(ClaimButtonAnimation.Duration());
        // Initialize can bring back the battle face, which ends the loop at its next check, up to
        // 4 seconds later.
        while (MainButtonChestGroup.Visible)
        {
            PayAttentionToChest();
            yield return new WaitForSeconds(SecondsBetweenCalls);
        }

        isCallingToChest = false;
    }

    private void PayAttentionToChest()
    {
        BattleButton.Glow(0, CurrencyType.UndefinedCurrency);
        // The sine makes two full swings as t goes from 0 to 1, and is back at zero at the end.
        ChestTexture.AddAnimation01(
            t => ChestTexture.RotateFromCenter(MathF.Sin(4 * MathF.PI * t)), EasingFunctions.EaseInOutSine, 0.7f,
            timeToStart: 0.33f);
    }

    /// <summary>The background is grey if the player has no lives left.</summary>
    private void AnimateGraynessIfNeeded()
    {
        var painting = BackgroundImage.Texture!;
        var target = IsOutOfLives ? 1f : 0f;
        // An earlier fade must not go on writing the same factor; the new one starts from the
        // value reached.
        BackgroundImage.StopAllAnimations(skipCallback: false);
        if (painting.GrayOutFactor != target)
        {
            BackgroundImage.AddAnimation(
                gray => painting.GrayOutFactor = gray, EasingFunctions.Linear, painting.GrayOutFactor, target, 0.5f,
                timeToStart: 0.2f);
        }
    }

    /// <summary>The old number shrinks until it disappears, and the new one falls into its place.</summary>
    private void IncreaseWinsAnimation(int progress)
    {
        AudioSystem.PostEvent(LiveEventAudio.AnimateWinLabel);
        var settings = Game.GeneralSettings!;
        // Taken before the animation, so that each step can put the label back on this point, even
        // when the new number is wider, as from 9 to 10.
        var centre = WinsLabel.PivotPosition(0.5f, 0.5f);

        void Scale(float scale)
        {
            WinsLabel.ScaleFromCenter(scale);
            WinsLabel.SetPivotPosition(centre, 0.5f, 0.5f);
        }

        WinsLabel.AddAnimation(Scale, settings.BounceOutAnimation!, () =>
        {
            UpdateWinsLabel(progress);
            WinsLabel.Alpha = 0;
            FadeAnimator.FadeInDelayed(WinsLabel, 0.2f);
            // Sets the first scale of the fly-in at once, so that the new number does not appear
            // at the size where the old one ended.
            Scale(settings.FlyInAnimationScale!.Evaluate(0));
            WinsLabel.AddAnimation(Scale, settings.FlyInAnimationScale);
        });
    }
}
