namespace Gloamcraft.Client;

/// <summary>
/// A button of the navigation bar. When selected, its icon is brighter and larger, and an arrow points to its screen.
/// </summary>
public sealed class MenuButtonRenderer : NRenderer
{
    [Authored] private float animationDuration = 0.3f;
    [Authored(Required = true)] private NGroup iconHolder;
    [Authored(Required = true)] private NComponent regularIcon;
    [Authored(Required = true)] private NComponent activeIcon;
    [Authored(Required = true)] private NComponent activeParticles;
    [Authored(Required = true)] private TextureSlidesAnimationAddon particleSlides;
    [Authored] private float particleFadeInDuration;
    [Authored] private float particleFadeOutDuration;
    [Authored(Required = true)] private NComponent backgroundHighlight;
    [Authored(Required = true)] private NComponent currentItemArrow;
    [Authored(Required = true)] private NComponent currentItemArrowHighlight;
    [Authored(Required = true)] private NotificationGroupZl notificationGroupZl;

    /// <summary>The place of the badge on screens that are narrower than the design, as shares of the button's size.</summary>
    [Authored] private Vector2 notificationOffsetOnTablet;

    [Authored] private Color spriteAnimateColor = new(1, 0.922f, 0.016f, 1);

    /// <summary>The scale of the icon during one pulse, while its badge is visible.</summary>
    [Authored] private AnimationCurve animationCurve = AnimationCurve.Linear(0, 0, 1, 1);

    private float iconPadding;

    /// <summary>The state of the transition from unselected (0) to selected (1).</summary>
    private float chosen;

    private ApplicationNavigationController.MenuButtonData? Button => (ApplicationNavigationController.MenuButtonData?)Data;

    public override void Select()
    {
        base.Select();
        notificationGroupZl.OnViewed();
        particleSlides.EngineEnabled = true;
        FadeAnimator.FadeIn(activeParticles, particleFadeInDuration);
        currentItemArrow.Visible = true;
        MoveTowards(1);
    }

    public override void Deselect()
    {
        base.Deselect();
        FadeAnimator.FadeOut(activeParticles, particleFadeOutDuration, callback: () => particleSlides.EngineEnabled = IsSelected);
        currentItemArrow.Visible = false;
        MoveTowards(0);
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        iconPadding = iconHolder.ContentPaddingLeft;
        particleSlides.EngineEnabled = false;
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(this, MouseEvents.OnPress, OnPress);
        SafeSubscribe(this, MouseEvents.OnClick, OnClick);
        SafeSubscribe(notificationGroupZl, NotificationGroupZl.GroupUpdated, UpdatePulse);
        FitScreen(
            static () => Screen.Width < Dimension.ScaledPixelsToReal(GuiSettings.Instance.MadeForWidth), ExchangeBadgePlace);
    }

    private void ExchangeBadgePlace()
    {
        var place = notificationGroupZl.LayoutSettings!;
        var former = new Vector2(place.CenterHorizontalOffset.RelativeSizeValue, place.CenterVerticalOffset.RelativeSizeValue);
        place.CenterHorizontalOffset.SetRelative(notificationOffsetOnTablet.x);
        place.CenterVerticalOffset.SetRelative(notificationOffsetOnTablet.y);
        notificationOffsetOnTablet = former;
        notificationGroupZl.Parent!.ForceResize();
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Button is not { } button)
            return;
        regularIcon.Sprite!.SpriteName = button.IconName + "_regular";
        activeIcon.Sprite!.SpriteName = button.IconName + "_active";
        MainLabelAsLocalizedLabel!.KeyTemplate = button.CaptionKey;
        notificationGroupZl.Data = button.NotificationType;
        UpdatePulse();
    }

    private void OnPress(EventArgs args)
    {
        if (args is PressArgs { IsDown: true } && !IsSelected)
            AudioSystem.PostEvent(AudioEventsCache.GetMainMenuTabPressName(Index + 1));
    }

    private void OnClick()
    {
        if (!IsSelected)
            AudioSystem.PostEvent(AudioEventsCache.GetMainMenuTabReleaseName(Index + 1));
    }

    private void UpdatePulse()
    {
        if (Button is not { AnimateWithNotification: true })
            return;
        regularIcon.StopAllAnimations(skipCallback: false);
        Tint(0);
        if (notificationGroupZl.VisibleAndEnabled)
            regularIcon.AddAnimationLoop(Tint, animationCurve);
    }

    private void Tint(float part) =>
        regularIcon.Sprite!.SetColorAndPreserveAlpha(Color.Lerp(Color.White, spriteAnimateColor, Scalar.Clamp01(part)));

    private void MoveTowards(float goal)
    {
        StopAllAnimations(skipCallback: true);
        AddAnimation(ShowChosen, EasingFunctions.EaseOutSine, chosen, goal, animationDuration);
    }

    private void ShowChosen(float part)
    {
        chosen = part;
        activeIcon.Alpha = backgroundHighlight.Alpha = currentItemArrowHighlight.Alpha = part;
        regularIcon.Alpha = 1 - part;
        iconHolder.ContentPaddingLeft = iconHolder.ContentPaddingRight = iconPadding * (1 - part);
        iconHolder.ForceResize();
        currentItemArrow.LayoutSettings!.LeftOffset.SetAbsolute(currentItemArrow.Width * (part - 1));
        currentItemArrow.Parent!.ForceResize();
    }
}
