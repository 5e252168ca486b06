namespace Gloamcraft.Framework;

/// <summary>Turns input into press, drag, release, hover and scroll events.</summary>
public partial class CameraEventManager
{
    private const float LongClickTimeThreshold = 0.7f;

    /// <summary>
    /// The ratio of the movements along both axes up to which a drag counts as a swipe. The next constant is used for horizontal
    /// swipes.
    /// </summary>
    private const float SwipeVerticalMaxXToYRatio = 1f;
    private const float SwipeHorizontalMaxYToXRatio = 1f;

    private readonly List<Vector2> stepBuffer = new(4);

    /// <summary>The ancestors of the pressed component, the closest first. They get the press event too.</summary>
    private readonly List<NComponent> pressedAncestors = new(32);

    private Dimension dragThreshold = DragThreshold;
    private EventContext currentEventContext;

    /// <summary>
    /// The ids of what was hit by the latest press, and of the popup on top at that time. References would keep them in memory.
    /// </summary>
    private (long? Hit, long? Popup) lastTarget;

    private double timeOfLastPress;

    /// <summary>Presses before this time don't become clicks.</summary>
    private double timeOfNotice;

    /// <summary>The component whose click event is currently being handled.</summary>
    [field: ThreadStatic]
    public static NComponent? Clicked { get; private set; }

    public EventContext CurrentEventContext => currentEventContext;

    /// <summary>If true, the current press ends without a click event.</summary>
    public bool ShouldConsumeNextClickEvent { get; set; }

    private static bool HasTouch => InputEventManager.IsTouchInputDevice;

    /// <summary>
    /// Sends requests for whose answer the player need not wait. They do not belong to the current click, so the clicked
    /// component can be clicked again before the answer.
    /// </summary>
    public static void SendInBackground(Action send)
    {
        var clicked = Clicked;
        Clicked = null;
        try
        {
            send();
        }
        finally
        {
            Clicked = clicked;
        }
    }

    private void OnMouseDown(NEvent happened)
    {
        if (!happened.FirstButton())
            return;
        var hit = HitObject(happened.mousePosition, true);
        NoteTarget(hit);
        currentEventContext = new EventContext(happened.mousePosition, hit, EventContext.DragType.NoDrag, stepBuffer);
        if (!HasTouch)
        {
            if (!ReferenceEquals(hit, LastHitNComponent) && LastHitNComponent.Alive())
                SendHover(LastHitNComponent, false);
            SendHover(hit, false);
        }
        Send(hit, MouseEvents.OnPress, new PressArgs(hit, true, happened.mousePosition, true, true));
        SendPressHover(hit, true);
        StoreAncestors(hit);
        FocusedObject = hit;
        LastHitNComponent = hit;
    }

    private void OnMouseUp(NEvent happened)
    {
        if (!happened.FirstButton())
            return;
        var hit = HitObject(happened.mousePosition, false);
        if (currentEventContext.Initialized)
        {
            if (!currentEventContext.IsInScreenSwipeGesture)
                EndPress(happened, hit);
            else if (GuiSettings.Instance.SwipeEnabled)
                SendScreenEdgeSwipe(false);
        }
        if (!HasTouch)
            SendHover(cachedNewHitDispatchable, true);
        currentEventContext.Reset();
        LastHitNComponent = hit;
        ShouldConsumeNextClickEvent = false;
    }

    private void EndPress(NEvent happened, NComponent? hit)
    {
        var pressed = currentEventContext.InitialNComponent;
        var dragged = pressed.Alive() && pressed.CurrentUIState == NComponent.UIState.Dragged;
        if (pressed.Alive())
        {
            var total = currentEventContext.TotalDelta;
            Send(pressed, MouseEvents.OnDragEnd, new DragArgs(pressed, DragArgs.DragType.Drag, Vector2.Zero, total, true, true));
            Send(pressed, MouseEvents.OnPress, new PressArgs(pressed, false, happened.mousePosition, true, true));
        }
        else
        {
            SendPressHover(pressedAncestors.Find(static component => component.Alive()), false);
        }
        if (!ReferenceEquals(hit, pressed) && !ReferenceEquals(LastHitNComponent, pressed))
            return;
        SendPressHover(pressed, false);
        // The back key may have closed the page while the button was pressed.
        var isGone = pressed is { GlobalIsEnabled: false };
        if (ShouldConsumeNextClickEvent || dragged || isGone || InputEventManager.Instance.LastEventIsFake
            || currentEventContext.EventStartTime < timeOfNotice
            || pressed is not null && Session.IsAnswering(pressed))
        {
            return;
        }

        var isLong = (float)Clock.RealTime - currentEventContext.EventStartTime > LongClickTimeThreshold;
        Clicked = pressed;
        try
        {
            Send(pressed, MouseEvents.OnClick, new ClickArgs(pressed, isLong, true, true));
        }
        finally
        {
            Clicked = null;
        }
        // After the answer, the button may do the opposite or cost more. Fast clicks are not meant for that.
        if (pressed is not null && Session.IsAnswering(pressed))
            lastTarget = default;
    }

    /// <summary>
    /// Fast presses at one position are meant for what the first of them has hit. If something else is there now, the player has
    /// not noticed it yet. But if the press before has led back to an earlier page, and the same button is there, the player may
    /// want to go further back. Then only the second press of a double click is ignored.
    /// </summary>
    private void NoteTarget(NComponent? hit)
    {
        (long? Hit, long? Popup) target = (hit?.InstanceId, PopupManager.Instance.TopPopup?.InstanceId);
        // Popups that were opened later have higher ids.
        var hasGoneBack = target.Hit == lastTarget.Hit && (target.Popup ?? 0) < lastTarget.Popup;
        if (!InputEventManager.Instance.IsFastRepetition)
            timeOfNotice = 0;
        else if (hasGoneBack)
            timeOfNotice = timeOfLastPress + InputEventManager.LongestDoubleClick;
        else if (target != lastTarget)
            timeOfNotice = Clock.RealTime + InputEventManager.TimeToNotice;
        (lastTarget, timeOfLastPress) = (target, Clock.RealTime);
    }

    private void StoreAncestors(NComponent? pressed)
    {
        pressedAncestors.Clear();
        for (var group = pressed?.Parent; group != null; group = group.Parent)
            pressedAncestors.Add(group);
    }

    private void OnMouseDrag(NEvent happened)
    {
        if (!happened.FirstButton())
            return;
        var hit = HitObject(happened.mousePosition, true);
        var beginsAtScreenEdge = PlatformInfo.IsMobilePlatform && GuiSettings.Instance.UseHorizontalSwipingFromScreenEdge
            && happened.mousePosition.x < ScreenEdgeBorder.ActualValue && happened.delta.x > 0f;
        if (!currentEventContext.Initialized)
        {
            if (!beginsAtScreenEdge)
            {
                LastHitNComponent = hit;
                return;
            }
            const EventContext.DragType kind = EventContext.DragType.SwipeHorizontalFromScreenEdge;
            currentEventContext = new EventContext(happened.mousePosition, null, kind, stepBuffer);
        }
        else if (!currentEventContext.IsInScreenSwipeGesture)
        {
            if (beginsAtScreenEdge)
                TurnIntoScreenEdgeSwipe(happened);
            else
                FollowHit(hit);
        }
        currentEventContext.CurrentPosition = happened.mousePosition;
        ProcessDrag();
        LastHitNComponent = hit;
    }

    private void TurnIntoScreenEdgeSwipe(NEvent happened)
    {
        currentEventContext.CurrentDragType = EventContext.DragType.SwipeHorizontalFromScreenEdge;
        var pressed = currentEventContext.InitialNComponent;
        SendPressHover(pressed, false);
        Send(pressed, MouseEvents.OnPress, new PressArgs(pressed, false, happened.mousePosition, true, true));
    }

    /// <summary>Raises an event when the pressed pointer leaves the pressed component or returns to it.</summary>
    private void FollowHit(NComponent? hit)
    {
        var pressed = currentEventContext.InitialNComponent;
        if (ReferenceEquals(hit, LastHitNComponent))
            return;
        if (ReferenceEquals(LastHitNComponent, pressed))
            SendPressHover(pressed, false);
        else if (ReferenceEquals(hit, pressed))
            SendPressHover(pressed, true);
    }

    private void ProcessDrag()
    {
        var total = currentEventContext.TotalDelta;
        if (currentEventContext.IsInScreenSwipeGesture)
        {
            if (total.Length > ScreenEdgeDragThreshold.ActualValue && GuiSettings.Instance.SwipeEnabled)
                SendScreenEdgeSwipe(true);
            return;
        }
        if (currentEventContext.CurrentDragType == EventContext.DragType.NoDrag)
        {
            if (total.Length <= dragThreshold.ActualValue)
                return;
            currentEventContext.CurrentDragType = Classify(total);
            SendDrag(MouseEvents.OnDragStart, DragArgs.DragType.Drag);
        }
        SendDrag(MouseEvents.OnDrag, currentEventContext.CurrentDragType switch
        {
            EventContext.DragType.SwipeHorizontal => DragArgs.DragType.SwipeHorizontal,
            EventContext.DragType.SwipeVertical => DragArgs.DragType.SwipeVertical,
            _ => DragArgs.DragType.Drag,
        });
    }

    private static EventContext.DragType Classify(Vector2 total)
    {
        if (!MathUtil.Approximately(total.x, 0f) && MathF.Abs(total.y / total.x) <= SwipeHorizontalMaxYToXRatio)
            return EventContext.DragType.SwipeHorizontal;
        return !MathUtil.Approximately(total.y, 0f) && MathF.Abs(total.x / total.y) <= SwipeVerticalMaxXToYRatio
            ? EventContext.DragType.SwipeVertical
            : EventContext.DragType.StandardDrag;
    }

    private void OnMouseMove(NEvent happened)
    {
        var hit = HitObject(happened.mousePosition, false);
        if (!HasTouch && !ReferenceEquals(hit, LastHitNComponent))
        {
            if (LastHitNComponent.Alive())
                SendHover(LastHitNComponent, false);
            SendHover(hit, true);
        }
        LastHitNComponent = hit;
    }

    private void OnScroll(NEvent happened)
    {
        var amount = happened.ScrollWheelValue();
        if (currentEventContext.Initialized || MathUtil.Approximately(amount, 0f))
            return;
        var target = cachedNewHitDispatchable;
        Send(target, MouseEvents.OnScroll, new ScrollArgs(target, amount, true, true));
        OnMouseMove(happened);
    }

    private void SendHover(NComponent? component, bool isOver) =>
        Send(component, MouseEvents.OnHover, new HoverArgs(component, isOver, true, true));

    private void SendPressHover(NComponent? component, bool isOver) =>
        Send(component, MouseEvents.OnPressHover, new PressHoverArgs(component, isOver, true, true));

    private void SendDrag(EventType eventType, DragArgs.DragType kind)
    {
        var pressed = currentEventContext.InitialNComponent;
        Send(pressed, eventType,
            new DragArgs(pressed, kind, currentEventContext.LastDelta, currentEventContext.TotalDelta, true, true));
    }

    private void SendScreenEdgeSwipe(bool isSwiping) => Dispatch(MouseEvents.OnScreenEdgeSwipe, new ScreenEdgeSwipeArgs(
        this, currentEventContext.LastDelta, currentEventContext.TotalDelta, isSwiping, true, true));
}
