namespace Gloamcraft.Framework;

/// <summary>How an event finds its listeners.</summary>
public partial class InputEventManager
{
    protected override void EngineGuiEvent(GuiEvent guiEvent)
    {
        if (SimulationInProgress)
            return;
        var handled = new NEvent(guiEvent);
        if (handled.type is GuiEventType.MouseDown or GuiEventType.MouseUp or GuiEventType.MouseDrag
            && TryGetFirstFinger(out var finger))
        {
            handled.mousePosition = TouchToScreenSpace(finger.Position);
            if (handled.type == GuiEventType.MouseDrag && finger.Phase == TouchPhase.Moved
                || handled.type == GuiEventType.MouseUp && finger.Phase is TouchPhase.Canceled or TouchPhase.Ended)
            {
                handled.button = LeftMouseButton;
            }
        }
        HandleInputEvents(handled);
    }

    protected override void EngineUpdate()
    {
        // The button may have gone up in the very frame that ended the block. The next click must not pay for that.
        if (mouseBlockingState == MouseBlockingState.WaitingForDragEnd && !AreMouseButtonsActive)
            mouseBlockingState = MouseBlockingState.Free;
        if (IsMouseInputBlocked && AutomaticUnblockEnabled
            && Clock.Frame - FrameOfLastInputBlock > GuiSettings.Instance.InputBlockMaxFrameCount)
        {
            UnblockMouseInput();
        }
        if (!IsTouchInputDevice && Platform.Input.TypedText.Length > 0)
            Dispatch(OnKeyStroke, new KeyStrokeArgs(this, Platform.Input.TypedText));
        SendFakeMouseMoveEvent();
    }

    /// <summary>Delivers an event, held back or not.</summary>
    public void HandleInputEvents(NEvent handled)
    {
        if (PreProcessEvent(handled))
            listeners.GetValueOrDefault(handled.type)?.Invoke(handled);
        if (handled.keyCode != KeyCode.None)
            listenersOnKey.GetValueOrDefault(handled.keyCode)?.Invoke(handled);
    }

    /// <summary>Whether listeners to pointer events may hear it.</summary>
    public bool PreProcessEvent(NEvent handled)
    {
        var allowed = !IsMouseInputBlocked && !MultiTouchEventManager.Instance.IsInMultitouchMode;
        if (handled.type != GuiEventType.MouseUp || !IsMouseInputBlocked)
            return allowed;
        if (mouseBlockingState == MouseBlockingState.WaitingForDragEnd)
            mouseBlockingState = MouseBlockingState.Free;
        // A press that began before the block has to end, without a click.
        if (handled.FirstButton())
            Deliver(handled, true);
        return false;
    }

    /// <summary>Sends an event at the pointer's place, past every block.</summary>
    public void SendFakeMouseEvent(GuiEventType type, bool notifyFake) => Deliver(
        new NEvent { type = type, mousePosition = TouchToScreenSpace(Platform.Input.PointerPosition) }, notifyFake);

    public void SendFakeMouseUpEvent() => SendFakeMouseEvent(GuiEventType.MouseUp, true);

    public void SendFakeMouseDownEvent() => SendFakeMouseEvent(GuiEventType.MouseDown, true);

    /// <summary>Hovering works between GUI events too.</summary>
    public void SendFakeMouseMoveEvent()
    {
        if (AreMouseButtonsActive || IsMouseInputBlocked)
            return;
        var position = Platform.Input.PointerPosition;
        if (position != lastMousePosition)
            SendFakeMouseEvent(GuiEventType.MouseMove, false);
        lastMousePosition = position;
    }

    private void Deliver(NEvent handled, bool notifyFake)
    {
        if (!listeners.TryGetValue(handled.type, out var handlers))
            return;
        LastEventIsFake = notifyFake;
        try
        {
            handlers(handled);
        }
        finally
        {
            LastEventIsFake = false;
        }
    }
}
