namespace Gloamcraft.Framework;

/// <summary>
/// Scroll bars for touch devices and for the mouse. On touch devices, thin bars appear during a swipe and then fade out. With a
/// mouse, the bars are always visible and can be clicked, and the content leaves space for them.
/// </summary>
public class ScrollViewDynamicAddon : ScrollViewAddon
{
    private const float BarVisibleAlpha = 1f;
    private const float BarFadedAlpha = 0f;
    private const float ScrollBarFadeOutTime = 1f;
    private const float ScrollBarFadeOutDelay = 1f;

    [Authored] private Dimension touchModeScrollBarSize = 5f;
    [Authored] private Dimension mouseModeScrollBarSize = 8f;
    [Authored] private Dimension mouseModeScrollBarPadding = 5f;

    /// <summary>The minimum distance between a scroll bar and the outer edge of the group on touch devices.</summary>
    [Authored] private Dimension touchModeMinScrollBarEdgeOffset = 0f;

    /// <summary>A header whose right offset is kept equal to that of the content.</summary>
    [Authored] private NComponent? header;

    /// <summary>Whether scroll bars are placed in the group's padding on touch devices.</summary>
    [Authored] private bool reorganizeLayoutsForTouchDevices = true;
    [Authored] private bool hideScrollBarsWhenContentFits = true;

    private NAnimation? currentHorizontalBarAnimation;
    private NAnimation? currentVerticalBarAnimation;

    /// <summary>True while the visibility of the bars is being updated. The next two fields belong to the same update.</summary>
    private bool isPassRunning;
    private bool hasShownVerticalBar;
    private bool hasShownHorizontalBar;

    private static bool IsTouch => InputEventManager.IsTouchInputDevice;

    public override void RecalculateContentBounds()
    {
        var horizontal = HorizontalBar?.SliderSize ?? 0f;
        var vertical = VerticalBar?.SliderSize ?? 0f;
        base.RecalculateContentBounds();
        if (!IsTouch)
        {
            UpdateMouseModeVisibility();
            return;
        }

        if (HasVisiblyChanged(HorizontalBar, horizontal))
        {
            SetBarAlpha(HorizontalBar, BarVisibleAlpha);
            FlashHorizontalBar();
        }

        if (HasVisiblyChanged(VerticalBar, vertical))
        {
            SetBarAlpha(VerticalBar, BarVisibleAlpha);
            FlashVerticalBar();
        }
    }

    public void ShowScrollBars()
    {
        if (!IsTouch)
            return;
        StopFades();
        SetBarAlpha(HorizontalBar, BarVisibleAlpha);
        SetBarAlpha(VerticalBar, BarVisibleAlpha);
    }

    public void FlashScrollBars()
    {
        ShowScrollBars();
        FlashBoth();
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        if (NApplication.IsPlaying)
            SetupScrollBarForInputType();
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        if (DraggableContentHolder is not { } holder)
            return;
        SafeSubscribe(holder, NDraggableContentHolder.OnDragFinished, FlashBoth);
        SafeSubscribe(holder, NDraggableContentHolder.DraggableContentHolderDragged, OnDragged);
        SafeSubscribe(holder, NDraggableContentHolder.DraggableContentHolderPressed, OnPressed);
        SafeSubscribe(holder, NDraggableContentHolder.DraggingEnabledEvent, OnDraggingEnabled);
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        if (DraggableContentHolder is not { } holder)
            return;
        holder.Unsubscribe(NDraggableContentHolder.OnDragFinished, FlashBoth);
        holder.Unsubscribe(NDraggableContentHolder.DraggableContentHolderDragged, OnDragged);
        holder.Unsubscribe(NDraggableContentHolder.DraggableContentHolderPressed, OnPressed);
        holder.Unsubscribe(NDraggableContentHolder.DraggingEnabledEvent, OnDraggingEnabled);
    }

    private static void SetBarAlpha(NScrollBar? bar, float alpha)
    {
        if (bar != null)
            bar.Alpha = alpha;
    }

    private static bool HasVisiblyChanged(NScrollBar? bar, float oldSize) =>
        bar is { IsVisibleAndNotTransparent: true } && !Scalar.Approximately(bar.SliderSize, oldSize);

    private void SetupScrollBarForInputType()
    {
        if (DraggableContentHolder?.LayoutSettings is not { } content)
            return;
        if (IsTouch)
            SetupForTouch(content);
        else
            SetupForMouse();
        MyComponent.ForceResize();
    }

    private void SetupForTouch(NLayoutSettings content)
    {
        if (HorizontalBar is { } horizontal)
        {
            MakeTouchBar(horizontal);
            horizontal.Height = touchModeScrollBarSize;
            if (reorganizeLayoutsForTouchDevices && horizontal.LayoutSettings is { } place)
            {
                content.BottomOffset.SetAbsolute(0f);
                place.TopOffset.SetInactive();
                place.BottomOffset.SetAbsolute(-ShiftIntoPadding(MyComponent.ContentPaddingBottom));
            }
        }

        if (VerticalBar is { } vertical)
        {
            MakeTouchBar(vertical);
            vertical.Width = touchModeScrollBarSize;
            if (reorganizeLayoutsForTouchDevices && vertical.LayoutSettings is { } place)
            {
                content.RightOffset.SetAbsolute(0f);
                place.LeftOffset.SetInactive();
                place.RightOffset.SetAbsolute(-ShiftIntoPadding(MyComponent.ContentPaddingRight));
            }
        }

        AlignHeader(content);
    }

    private void MakeTouchBar(NScrollBar bar)
    {
        if (bar.Background is { } behind)
            behind.Visible = false;
        bar.Clickable = false;
        if (bar.SliderComponent is { } slider)
            slider.Clickable = false;
        bar.Alpha = BarFadedAlpha;
        if (reorganizeLayoutsForTouchDevices)
        {
            bar.ContentPaddingLeft = 0f;
            bar.ContentPaddingRight = 0f;
            bar.ContentPaddingTop = 0f;
            bar.ContentPaddingBottom = 0f;
        }
    }

    /// <summary>Returns the offset that centres the scroll bar in the padding.</summary>
    private float ShiftIntoPadding(float padding) =>
        MathF.Min((padding + touchModeScrollBarSize) * 0.5f, padding - touchModeMinScrollBarEdgeOffset);

    private void SetupForMouse()
    {
        if (VerticalBar is { } vertical)
        {
            vertical.LayoutSettings?.LeftOffset.SetInactive();
            vertical.LayoutSettings?.RightOffset.SetAbsolute(0f);
            vertical.Width = mouseModeScrollBarSize;
        }

        if (HorizontalBar is { } horizontal)
        {
            horizontal.LayoutSettings?.TopOffset.SetInactive();
            horizontal.LayoutSettings?.BottomOffset.SetAbsolute(0f);
            horizontal.Height = mouseModeScrollBarSize;
        }

        UpdateMouseModeVisibility();
    }

    /// <summary>
    /// Shows the scroll bars that are needed and reserves space for them. This can change the content and call the method again.
    /// A bar that the current update has shown is not hidden again, because it could alternate forever.
    /// </summary>
    private void UpdateMouseModeVisibility()
    {
        var holder = DraggableContentHolder ?? throw new InvalidOperationException("DraggableContentHolder isn't properly set!");
        if (holder.Parent?.Layout is not NAbsoluteLayout || holder.LayoutSettings is not { } content)
            return;
        var isOutermost = !isPassRunning;
        isPassRunning = true;
        try
        {
            var vertical = RoomFor(VerticalBar, VerticalBar?.Width ?? 0f, content.RightOffset, ref hasShownVerticalBar);
            var horizontal = RoomFor(HorizontalBar, HorizontalBar?.Height ?? 0f, content.BottomOffset, ref hasShownHorizontalBar);
            // The operator | makes sure that both offsets are updated.
            if (Reserve(ref content.RightOffset, vertical) | Reserve(ref content.BottomOffset, horizontal))
                MyComponent.ForceResize();
            AlignHeader(content);
        }
        finally
        {
            if (isOutermost)
            {
                isPassRunning = false;
                hasShownVerticalBar = false;
                hasShownHorizontalBar = false;
            }
        }
    }

    /// <summary>Returns the space that the scroll bar needs, or null if there is no bar.</summary>
    /// <param name="reserved">The space that the content leaves so far. It is 0 while the bar is hidden.</param>
    private float? RoomFor(NScrollBar? bar, float thickness, NLayoutSize reserved, ref bool hasShown)
    {
        if (bar == null)
            return null;
        var shown = hasShown || !(hideScrollBarsWhenContentFits && Scalar.Approximately(bar.SliderSize, 1f));
        hasShown |= shown && MathUtil.Approximately(reserved.Value, 0f);
        bar.VisibleAndEnabled = shown;
        return shown ? thickness + mouseModeScrollBarPadding : 0f;
    }

    private static bool Reserve(ref NLayoutSize offset, float? room)
    {
        if (room is not { } needed || MathUtil.Approximately(offset.Value, needed))
            return false;
        offset.SetAbsolute(needed);
        return true;
    }

    private void AlignHeader(NLayoutSettings content)
    {
        if (header.OrNull()?.LayoutSettings is not { } place || place.RightOffset.Equals(content.RightOffset))
            return;
        place.RightOffset.SetAbsolute(content.RightOffset.Value);
        header!.Parent?.ForceResize();
    }

    private void FlashBoth()
    {
        FlashHorizontalBar();
        FlashVerticalBar();
    }

    private void FlashHorizontalBar()
    {
        if (currentHorizontalBarAnimation == null)
            currentHorizontalBarAnimation = Fade(HorizontalBar, () => currentHorizontalBarAnimation = null);
    }

    private void FlashVerticalBar()
    {
        if (currentVerticalBarAnimation == null)
            currentVerticalBarAnimation = Fade(VerticalBar, () => currentVerticalBarAnimation = null);
    }

    private static NAnimation? Fade(NScrollBar? bar, Action onEnd) =>
        IsTouch && bar != null && Scalar.Approximately(bar.Alpha, BarVisibleAlpha)
            ? bar.AddAnimation(
                (float alpha) => bar.Alpha = alpha, EasingFunctions.EaseOutSine, BarVisibleAlpha, BarFadedAlpha,
                ScrollBarFadeOutTime, 0f, ScrollBarFadeOutDelay, callback: onEnd)
            : null;

    private void StopFades()
    {
        NAnimator.StopAndClearAnimation(ref currentHorizontalBarAnimation, true);
        NAnimator.StopAndClearAnimation(ref currentVerticalBarAnimation, true);
    }

    private void OnDragged(EventArgs args)
    {
        if (!IsTouch || args is not DragArgs drag || DraggableContentHolder is not { } holder)
            return;
        StopFades();
        if (drag.Type == DragArgs.DragType.SwipeHorizontal && !Scalar.Approximately(holder.MovementScale.x, 0f))
            SetBarAlpha(HorizontalBar, BarVisibleAlpha);
        if (drag.Type == DragArgs.DragType.SwipeVertical && !Scalar.Approximately(holder.MovementScale.y, 0f))
            SetBarAlpha(VerticalBar, BarVisibleAlpha);
    }

    private void OnPressed(EventArgs args)
    {
        if (args is PressArgs { IsDown: false })
            FlashBoth();
    }

    private void OnDraggingEnabled(EventArgs args)
    {
        if (args is not NDraggableContentHolder.DraggingEnabledArgs { Enabled: var enabled })
            return;
        if (HorizontalBar is { } horizontal)
            horizontal.Enabled = enabled;
        if (VerticalBar is { } vertical)
            vertical.Enabled = enabled;
    }
}
