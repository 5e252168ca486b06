namespace Gloamcraft.Client;

/// <summary>
/// Animates the card of the info popup when it is upgraded or bought. An upgrade that is requested during another animation
/// is ignored, and its callback is not called.
/// </summary>
public class SpellUpgradeAnimator : Addon<CardInfoRenderer>, ICheckedContent
{
    /// <summary>The time in seconds from the start of the card's light effect to its highest point.</summary>
    private const float ClimaxTime = 1.65f;
    private const float AfterglowDuration = 3f;
    private const float FadeDuration = 0.4f;
    private const float SmallUpgradeDuration = 0.8f;
    private const float BuyDuration = 1.4f;

    [Authored(Required = true)] private StateMachine reflectionAnimator;

    /// <summary>The components on and around the card that would cover the light effect.</summary>
    [Authored] private List<NComponent> fadedForBurst = [];

    /// <summary>Shows the new level in the place of the description.</summary>
    [Authored(Required = true)] private NGroup levelBanner;
    private ITimerInfo? delayTimer;

    /// <summary>Runs while the new level is shown. A click anywhere ends it.</summary>
    private ITimerInfo? bannerTimer;

    public bool IsAnimating { get; private set; }

    private StateMachine? Drain => GetComponentInChildren<ProgressBarDrain3D>(true)?.ProgressbarDrainAnimator;

    public void StartReflection() => reflectionAnimator.SetTrigger("Swipe");

    /// <summary>The callback is called at the highest point of the effect. A click anywhere skips to that point.</summary>
    public void StartExplosion(Action onClimax)
    {
        if (IsAnimating)
            return;
        IsAnimating = true;
        AudioSystem.PostEvent("UI_SPELLUPGRADE_SEQUENCE_START");
        foreach (var part in fadedForBurst)
            FadeAnimator.FadeOut(part, FadeDuration);
        MyComponent.CardRarityLabel.Alpha = 0f;
        Drain?.SetTrigger("Tap");
        MyComponent.Image3D.StartAnimation();
        SafeSubscribe(TutorialOverlay.ShowClickBlocker(false), MouseEvents.OnClick, FastForwardAnimations);
        delayTimer = InvokeAfterSeconds(ClimaxTime, () => Climax(onClimax));
    }

    public void FastForwardAnimations()
    {
        if (delayTimer is not { } waiting)
            return;
        MyComponent.Image3D.Animator?.FastForwardToTime(ClimaxTime);
        Drain?.FastForward(1f);
        waiting.Terminate(executeCallback: true);
    }

    /// <summary>The upgrade items fly into the card.</summary>
    public void PlaySmallUpgradeAnimation(Action callback)
    {
        if (IsAnimating)
            return;
        var costs = MyComponent.UpgradeItemList.Renderers;
        if (costs.Count == 0)
        {
            callback();
            return;
        }
        IsAnimating = true;
        InvokeAfterSeconds(SmallUpgradeDuration, () =>
        {
            IsAnimating = false;
            AudioSystem.PostEvent("UI_CARD_POWERUP_EFFECT");
            MyComponent.Image3D.BuyAnimation();
            callback();
        });
        foreach (var cell in costs)
        {
            if (cell is UpgradeItemRenderer { UpgradeItem: { } item } cost)
            {
                FlyingCurrency.ThrowUpgradeCurrency(
                    cost.TierImage.PivotPosition(0.5f, 0.5f), item, MyComponent.UpgradeProgressBar, null);
            }
        }
    }

    public void BuyAnimation(Action callback)
    {
        AudioSystem.PostEvent("UI_SHOP_BUY_SPELL_EFFECT_START");
        MyComponent.Image3D.BuyAnimation();
        InvokeAfterSeconds(BuyDuration, callback);
    }

    void ICheckedContent.Check(Action<string> report) => reflectionAnimator.ExpectParameters(report, "Swipe");

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(MyComponent.Image3D, MouseEvents.OnClick, StartReflection);
        SafeSubscribe(MyComponent.CameraEventManager!, MouseEvents.OnClick, () => bannerTimer?.Terminate(executeCallback: true));
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (delayTimer != null)
            TutorialOverlay.HideClickBlocker();
    }

    private void Climax(Action onClimax)
    {
        delayTimer = null;
        TutorialOverlay.HideClickBlocker();
        AudioSystem.PostEvent("UI_SPELLUPGRADE_SEQUENCE_CLIMAX_EXPLODE");
        WizardEffects.FlashScreen(fadeIn: 0.02f, fadeOut: 0.02f, hold: 0.05f);
        onClimax();
        ShowLevelBanner();
        // A click that comes while the banner still grows was not meant for it.
        InvokeAfterSeconds(
            FadeDuration, () => bannerTimer = InvokeAfterSeconds(AfterglowDuration - FadeDuration, EndCelebration));
    }

    private void EndCelebration()
    {
        bannerTimer = null;
        AddAnimation01(FadeBack, FadeDuration, callback: () =>
        {
            IsAnimating = false;
            MyComponent.ToggleButtons(true);
        });
    }

    private void ShowLevelBanner()
    {
        levelBanner.MainLabel!.Label!.Text =
            NLocalization.Get("card_info_level_reached", [MyComponent.SpellDefinition!.LevelToString]);
        levelBanner.Alpha = 1f;
        AddAnimation(scale => levelBanner.ScaleFromCenter(scale), EasingFunctions.EaseOutBack, 0.3f, 1f, FadeDuration);
    }

    private void FadeBack(float alpha)
    {
        foreach (var part in fadedForBurst)
            part.Alpha = alpha;
        MyComponent.CardRarityLabel.Alpha = alpha;
        levelBanner.Alpha = 1f - alpha;
    }
}
