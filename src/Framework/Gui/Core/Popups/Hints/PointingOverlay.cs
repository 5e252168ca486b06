namespace Gloamcraft.Framework;

/// <summary>
/// Shows one hint at a time above everything else. The hint is a text or a renderer in a box whose arrow points at a component or
/// a position. It disappears after a time, after a click elsewhere or a drag, and when a popup opens or closes.
/// </summary>
public abstract partial class PointingOverlay : AddonEventDispatcher<NRoot>
{
    /// <summary>The default for the maximum width of a text, in scaled pixels.</summary>
    public const float LabelDefaultMaxWidth = 300f;

    /// <summary>A text gets more width when its height exceeds its width by this factor.</summary>
    public const float LabelMaxRatio = 1.2f;

    public static readonly EventType HintHidingStartedEvent = EventManager.CreateEventType("HintHidingStartedEvent");
    public static readonly Dimension HintArrowsidePadding = new(20f, 2f);
    public static readonly Dimension HintStandardPadding = new(10f, 1f);

    [Authored] private protected float fadeInOutAnimationDuration = 0.4f;
    [Authored] private protected float bounceInAnimationDuration;
    private protected ArrowDirection[] defaultPreferredDirections =
        [ArrowDirection.Right, ArrowDirection.Left, ArrowDirection.Up, ArrowDirection.Down];
    [Authored] private protected NGroup? hintGroup;
    [Authored] private protected NLabel? hintLabel;
    [Authored] private NComponent? hintBackgroundGeneral;
    [Authored] private HintComponent? hintBackgroundArrowLeft;
    [Authored] private HintComponent? hintBackgroundArrowRight;
    [Authored] private HintComponent? hintBackgroundArrowUp;
    [Authored] private HintComponent? hintBackgroundArrowDown;
    private ITimerInfo? hintTimer;

    /// <summary>The component at which the hint points. It is null for positions and for general hints.</summary>
    private protected NComponent? currentComponent;
    private NRenderer? shownHintRenderer;
    private bool initialized;

    /// <summary>Shows a hint at the component, or hides it if it is already shown there.</summary>
    public void ShowHintAtNComponent(
        NComponent component, string text, bool animate = true, ArrowDirection direction = ArrowDirection.Unspecified,
        float duration = 0f, Pivot labelPivot = Pivot.Left, float textMaxWidth = LabelDefaultMaxWidth,
        IEnumerable<ArrowDirection>? fallbackDirections = null)
    {
        if (HidesHintAt(component))
            return;
        var area = component.ScreenRect;
        ShowHintAtArea(
            text, area.x, area.y, area.width, area.height, animate, direction, duration, labelPivot, textMaxWidth,
            fallbackDirections);
        currentComponent = component;
    }

    /// <summary>The area is in pixels, measured from the top left corner of the screen.</summary>
    public void ShowHintAtArea(
        string text, float x, float y, float width, float height, bool animate = true,
        ArrowDirection direction = ArrowDirection.Unspecified, float duration = 0f, Pivot labelPivot = Pivot.Left,
        float textMaxWidth = LabelDefaultMaxWidth, IEnumerable<ArrowDirection>? fallbackDirections = null)
    {
        ForgetLastHint();
        ShowText(text, labelPivot, Dimension.ScaledPixelsToReal(textMaxWidth));
        PlaceBox(hintLabel!, new Rect(x, y, width, height), direction, fallbackDirections);
        Appear(animate, duration);
    }

    /// <summary>Shows a renderer instead of a text. Returns null when the template has no renderer.</summary>
    public NRenderer? ShowHintWithRendererAtNComponent(
        string rendererTemplatePath, NComponent component, object? data, bool animate = true,
        ArrowDirection direction = ArrowDirection.Unspecified, float duration = 0f,
        IEnumerable<ArrowDirection>? fallbackDirections = null)
    {
        if (HidesHintAt(component))
            return null;
        var renderer = ShowHintWithRendererAtArea(
            rendererTemplatePath, data, component.ScreenRect, animate, direction, duration, fallbackDirections);
        currentComponent = renderer == null ? null : component;
        return renderer;
    }

    public NRenderer? ShowHintWithRendererAtArea(
        string rendererTemplatePath, object? data, Rect area, bool animate = true,
        ArrowDirection direction = ArrowDirection.Unspecified, float duration = 0f,
        IEnumerable<ArrowDirection>? fallbackDirections = null)
    {
        ForgetLastHint();
        var content = GuiUtil.InstantiateNComponent(hintGroup!, rendererTemplatePath);
        if (content is not NRenderer renderer)
        {
            content?.SceneObject.Destroy();
            return null;
        }
        shownHintRenderer = renderer;
        ShowRoot();
        renderer.Data = data;
        PlaceBox(renderer, area, direction, fallbackDirections);
        Appear(animate, duration);
        return renderer;
    }

    /// <summary>Shows a hint in the middle of the screen, without an arrow.</summary>
    public void ShowGeneralHint(string text, bool animate = true)
    {
        ForgetLastHint();
        var label = hintLabel!;
        ShowText(text, label.Label!.pivot, label.Label.MaxWidth);
        float padding = HintStandardPadding;
        var width = label.Width + 2f * padding;
        var height = label.Height + 2f * padding;
        ShowBackground(hintBackgroundGeneral);
        PlaceGroup((Screen.Width - width) / 2f, (Screen.Height - height) / 2f, width, height);
        PlaceContent(label, padding, padding);
        Appear(animate, 0f);
    }

    /// <param name="animate">Whether the hint fades out.</param>
    /// <param name="playSound">Not used.</param>
    public virtual void HideHint(bool animate = true, bool playSound = true)
    {
        Dispatch(HintHidingStartedEvent, new EventArgs(this, false, false));
        InitIfNeeded();
        NTimer.TerminateAndClear(ref hintTimer);
        if (hintGroup is not { VisibleAndEnabled: true } group)
            return;
        currentComponent = null;
        if (animate && fadeInOutAnimationDuration > 0f)
            FadeAnimator.FadeOut(group, fadeInOutAnimationDuration, callback: Remove);
        else
            Remove();

        void Remove()
        {
            group.VisibleAndEnabled = false;
            ResetContent();
        }
    }

    public void InitIfNeeded()
    {
        if (initialized)
            return;
        initialized = true;
        Init();
    }

    protected virtual void Init() => hintLabel!.Label!.OriginalFontSize = PlatformInfo.IsMobilePlatform ? 16 : 20;

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(Popup.StaticEventDispatcher, Popup.PopupOpeningStarted, HideAnimated);
        SafeSubscribe(Popup.StaticEventDispatcher, Popup.PopupClosingStarted, HideAnimated);
        if (hintGroup!.CameraEventManager is not { } manager)
            return;
        SafeSubscribe(manager, MouseEvents.OnClick, OnAnyClick);
        SafeSubscribe(manager, MouseEvents.OnDragStart, HideAnimated);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        NTimer.TerminateAndClear(ref hintTimer);
        ScalingAnimations.StopScaling(hintGroup);
    }

    /// <summary>Creates the overlay with its own root from the skin's template.</summary>
    private protected static T Create<T>(string? path, string setting)
        where T : PointingOverlay
    {
        if (string.IsNullOrWhiteSpace(path))
            throw new InvalidOperationException(setting + " is not set in SkinSettings.");
        var root = GuiUtil.InstantiateNComponent(null, NResources.Load<SceneObject>(path)?.GetComponent<NRoot>()) as NRoot;
        if (root.OrNull()?.GetComponent<T>() is not { } overlay)
            throw new InvalidOperationException($"There is no {typeof(T).Name} at {path}.");
        // Uses the common GUI layer. A separate camera would report clicks on other layers as clicks that hit nothing.
        root!.Layer = GuiSettings.Instance.GuiLayer;
        root.UpdateLocalScale();
        root.ForceScreenChange();
        return overlay;
    }

    private void HideAnimated() => HideHint();

    private void OnAnyClick(EventArgs args)
    {
        var clicked = args.OriginalTarget as NComponent;
        // The clicked component may have been destroyed by the click.
        if (!clicked.Alive() || !ReferenceEquals(clicked, currentComponent) && !clicked.IsChildOf(hintGroup))
            HideHint();
    }

    private bool HidesHintAt(NComponent component)
    {
        if (!ReferenceEquals(component, currentComponent))
            return false;
        HideHint();
        return true;
    }

    /// <summary>Cancels the animations and the timer of the previous hint, so that they don't hide the next one.</summary>
    private void ForgetLastHint()
    {
        InitIfNeeded();
        currentComponent = null;
        NTimer.TerminateAndClear(ref hintTimer);
        FadeAnimator.StopFading(hintGroup);
        ScalingAnimations.StopScaling(hintGroup);
        hintGroup!.Transform.LocalScale = Vector3.One;
        ResetContent();
    }

    private void Appear(bool animate, float duration)
    {
        var group = hintGroup!;
        if (animate && fadeInOutAnimationDuration > 0f)
        {
            group.Alpha = 0f;
            FadeAnimator.FadeIn(group, fadeInOutAnimationDuration);
        }
        else
        {
            group.Alpha = 1f;
        }
        if (animate && bounceInAnimationDuration > 0f)
            ScalingAnimations.BounceIn(group, 0.3f, 1f, bounceInAnimationDuration);
        if (duration > 0f)
            hintTimer = NTimer.Start(duration, HideAnimated);
    }
}
