namespace Gloamcraft.Client;

/// <summary>
/// A hint on the screen. It positions itself so that its anchor point is at a given position, and can be closed only once.
/// </summary>
public class HintRenderer : NRenderer
{
    private HintController.CloseStrategy closeStrategy;
    private Vector2 lastAnchorPoint;

    public bool IsClosed { get; private set; }

    /// <summary>If false, the hint is closed when another one appears.</summary>
    public bool CanCoexistWithOtherHints { get; set; }

    public Action? OnCloseAction { get; set; }

    public HintController.CloseStrategy CloseStrategy
    {
        get => closeStrategy;
        set
        {
            if (value == closeStrategy)
                return;
            closeStrategy = value;
            HintController.Instance.RefreshBackgroundDisabler();
        }
    }

    public void Close()
    {
        if (IsClosed)
            return;
        IsClosed = true;
        HintController.Instance.Close(this);
        FireSoundOnClose();
        OnClose();
    }

    public virtual void MoveToPosition(Vector2 anchorPoint)
    {
        lastAnchorPoint = anchorPoint;
        MoveTo(anchorPoint - GetHintAnchorPoint());
    }

    /// <summary>Call this when the size or the layout of the hint has changed.</summary>
    public void ReAnchor() => MoveToPosition(lastAnchorPoint);

    /// <summary>Relative to the top left corner of the hint.</summary>
    public virtual Vector2 GetHintAnchorPoint() => NComponentPositioningHelper.GetAnchorPoint(this, NComponentPosition.Center);

    public virtual void Dispose()
    {
        if (this.Alive())
            SceneObject.Destroy();
    }

    protected virtual void FireSoundOnClose() => AudioSystem.PostEvent(GuiAudioSettingsZL.PopupInfoDismissOrTimeout);

    protected virtual void OnClose()
    {
        OnCloseAction?.Invoke();
        Dispose();
    }

    /// <param name="duration">The time in seconds after which the hint closes in any case, or 0 for never.</param>
    protected void CloseBy(HintController.CloseStrategy strategy, float duration)
    {
        CloseStrategy = strategy;
        if (duration > 0f)
            InvokeAfterSeconds(duration, Close);
    }

    /// <summary>The position of an inner component relative to the top left corner of the hint.</summary>
    protected Vector2 PlaceOf(NComponent inner)
    {
        var local = Transform.InverseTransformPoint(inner.Transform.Position);
        return new Vector2(local.x, -local.y);
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(CameraEventManager!, MouseEvents.OnClick, OnAnyClick);
        SafeSubscribe(CameraEventManager!, MouseEvents.OnDragStart, OnAnyDragStart);
        // A popup can be opened and closed with the back key, without a click, so these events are handled too.
        SafeSubscribe(Popup.StaticEventDispatcher, Popup.PopupOpeningStarted, OnAnyPopupChange);
        SafeSubscribe(Popup.StaticEventDispatcher, Popup.PopupClosingStarted, OnAnyPopupChange);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        HintController.Instance.OnHintDestroyed(this);
    }

    private void OnAnyClick(EventArgs args)
    {
        if (closeStrategy == HintController.CloseStrategy.OnDisablerClicked)
            args.Consume();
        if (closeStrategy != HintController.CloseStrategy.Custom)
            Close();
    }

    private void OnAnyPopupChange()
    {
        if (closeStrategy != HintController.CloseStrategy.Custom)
            Close();
    }

    private void OnAnyDragStart()
    {
        if (closeStrategy == HintController.CloseStrategy.AnyClickOrDrag)
            Close();
    }
}
