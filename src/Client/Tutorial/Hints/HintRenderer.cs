namespace Gloamcraft.Client;

/// <summary>
/// A hint on the screen. It places itself so that its own anchor point lands on a given point, and closes once.
/// </summary>
public class HintRenderer : NRenderer
{
    private HintController.CloseStrategy closeStrategy;
    private Vector2 lastAnchorPoint;

    public bool IsClosed { get; private set; }

    /// <summary>Otherwise the next hint closes it.</summary>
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

    /// <summary>After its size or its inner layout has changed.</summary>
    public void ReAnchor() => MoveToPosition(lastAnchorPoint);

    /// <summary>From its top-left corner.</summary>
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

    /// <param name="duration">Seconds until it closes in any case; 0 for never.</param>
    protected void CloseBy(HintController.CloseStrategy strategy, float duration)
    {
        CloseStrategy = strategy;
        if (duration > 0f)
            InvokeAfterSeconds(duration, Close);
    }

    /// <summary>Where a component inside it stands, from the hint's top-left corner.</summary>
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
        // The back key closes a popup without a click.
        SafeSubscribe(Popup.StaticEventDispatcher, Popup.PopupClosingStarted, OnAnyPopupClosing);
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

    private void OnAnyPopupClosing()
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
