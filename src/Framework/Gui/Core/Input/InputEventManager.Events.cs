namespace Gloamcraft.Framework;

/// <summary>Delivers events to their listeners.</summary>
public partial class InputEventManager
{
    /// <summary>How many seconds a player needs to notice that something else is below the pointer.</summary>
    public const double TimeToNotice = 0.7;

    /// <summary>The longest time in seconds between the two presses of a double click.</summary>
    public const double LongestDoubleClick = 0.4;

    private (double Time, Vector2 Place) lastPress = (double.NegativeInfinity, default);

    /// <summary>
    /// Whether the latest press has quickly followed another one at the same position. Presses while input is blocked count, too.
    /// </summary>
    public bool IsFastRepetition { get; private set; }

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
        // The button may have been released in the frame in which the block ended. Without this check, the next click would be
        // ignored.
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

    /// <summary>
    /// Delivers an event. Pointer events are dropped while input is blocked, but key events are always delivered.
    /// </summary>
    public void HandleInputEvents(NEvent handled)
    {
        if (handled.type == GuiEventType.MouseDown && handled.FirstButton())
            NotePress(handled.mousePosition);
        if (PreProcessEvent(handled))
            listeners.GetValueOrDefault(handled.type)?.Invoke(handled);
        if (handled.keyCode != KeyCode.None)
            listenersOnKey.GetValueOrDefault(handled.keyCode)?.Invoke(handled);
    }

    /// <summary>Returns whether the pointer event may be delivered.</summary>
    public bool PreProcessEvent(NEvent handled)
    {
        var allowed = !IsMouseInputBlocked && !MultiTouchEventManager.Instance.IsInMultitouchMode;
        if (handled.type != GuiEventType.MouseUp || !IsMouseInputBlocked)
            return allowed;
        if (mouseBlockingState == MouseBlockingState.WaitingForDragEnd)
            mouseBlockingState = MouseBlockingState.Free;
        // A press that began before the block still needs its end, but must not become a click.
        if (handled.FirstButton())
            Deliver(handled, true);
        return false;
    }

    /// <summary>Sends an event at the pointer's position, even if input is blocked.</summary>
    public void SendFakeMouseEvent(GuiEventType type, bool notifyFake) => Deliver(
        new NEvent { type = type, mousePosition = TouchToScreenSpace(Platform.Input.PointerPosition) }, notifyFake);

    public void SendFakeMouseUpEvent() => SendFakeMouseEvent(GuiEventType.MouseUp, true);

    public void SendFakeMouseDownEvent() => SendFakeMouseEvent(GuiEventType.MouseDown, true);

    /// <summary>Updates hovering when the pointer has moved without an event of the GUI.</summary>
    public void SendFakeMouseMoveEvent()
    {
        if (AreMouseButtonsActive || IsMouseInputBlocked)
            return;
        var position = Platform.Input.PointerPosition;
        if (position != lastMousePosition)
            SendFakeMouseEvent(GuiEventType.MouseMove, false);
        lastMousePosition = position;
    }

    private void NotePress(Vector2 place)
    {
        IsFastRepetition = Clock.RealTime - lastPress.Time < TimeToNotice
            && (place - lastPress.Place).Length < CameraEventManager.DragThreshold.ActualValue;
        lastPress = (Clock.RealTime, place);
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
