/*
 * Runs a drag as a small state machine over two flags, dragStarted and inhibitDrag. OnPress resets
 * them, OnDrag and OnHold wait for the time threshold and then call StartDrag, and later drag
 * events move the copy. While the drag runs, EngineUpdate reports the hovered component through
 * NotifyHover. Release and CancelDrag both finish in EndDrag, which takes a position only for a
 * drop.
 */
namespace Gloamcraft.Framework;

/// <summary>The gesture from the press to the drop.</summary>
public partial class DraggableAddon
{
    /// <summary>Ends the current drag without a drop. Only a new press can start another one.</summary>
    public void CancelDrag()
    {
        if (!dragStarted)
            return;
        // Cleared before EndDrag raises events, so a listener that calls CancelDrag again returns
        // at once.
        dragStarted = false;
        inhibitDrag = true;
        EndDrag(null);
    }

    /// <summary>Ends the current drag with a drop at the given position.</summary>
    public void Drop(Vector2 screenPoint) => EndDrag(screenPoint);

    protected virtual void OnDragEnded()
    {
    }

    /// <summary>
    /// EndDrag calls this last, after the drop event. An override takes over the duty to destroy
    /// the copy, though EngineDestroy still destroys one that is left.
    /// </summary>
    protected virtual void DestroyDraggedObject()
    {
        if (draggedObject.Alive())
            draggedObject.SceneObject.Destroy();
    }

    protected virtual void OnDragStarted(DragArgs args)
    {
    }

    /// <summary>Returns whether the pointer has moved so little that a drag can still begin.</summary>
    protected virtual bool IsInThresholdArea(DragArgs? args) => args == null || args.TotalDelta.Length < dragThreshold;

    /// <summary>
    /// The result must be alive, or StartDrag throws before it changes any drag state.
    /// </summary>
    protected virtual NComponent? InstantiateObjectForDragging() =>
        GuiUtil.InstantiateNComponent(DraggableObjectHolder, MyComponent);

    /// <summary>
    /// Runs before the copy is first placed, so content filled in here can still affect the size
    /// that MoveTo uses for its limits.
    /// </summary>
    protected virtual void InitializeObjectForDragging()
    {
    }

    protected virtual bool ShouldStartDragging(DragArgs args) => TimeThreshold <= TimeSinceDragStarted;

    private void OnPress(EventArgs args)
    {
        if (args is not PressArgs press)
            throw new ArgumentException("PressArgs should be provided for press events.");
        if (press.IsDown && EngineEnabled)
        {
            inhibitDrag = false;
            dragStarted = false;
            // PerformMoving stops the animation in this field, so clearing it keeps the new drag
            // from stopping one left from the last drag.
            lastTriggeredAnimation = null;
            lastHoveredElement = null;
            timeWhenDragStarted = (float)Clock.RealTime;
            mousePositionWhenDragStarted = MyComponent.CameraEventManager?.LastMousePosition ?? default;
            LocalTouchPositionWhenDragStarted = MyComponent.LocalTouchPosition;
        }
        else if (!press.IsDown && dragStarted)
        {
            Release();
        }
    }

    /// <summary>
    /// Drops the copy when the pointer is released. The drag is cancelled if the release is a fake event or the addon was
    /// disabled.
    /// </summary>
    private void Release()
    {
        if (!EngineEnabled || InputEventManager.Instance.LastEventIsFake)
        {
            CancelDrag();
            return;
        }
        try
        {
            Drop(Pointer);
        }
        finally
        {
            // Cleared even if a listener throws. Otherwise EngineUpdate would find a running drag
            // without a copy.
            dragStarted = false;
        }
    }

    /// <summary>
    /// A hold takes the same path as a drag, so a resting finger can start one without moving.
    /// </summary>
    private void OnHold(EventArgs args) =>
        OnDrag(new DragArgs(args.OriginalTarget, DragArgs.DragType.Drag, default, default, true, true));

    private void OnDrag(EventArgs args)
    {
        if (!EngineEnabled || !draggingEnabled || inhibitDrag)
            return;
        var drag = (DragArgs)args;
        drag.Consume();
        // Time is checked before distance. With the defaults of 0.3 seconds and 70, a move of 80
        // after 0.2 seconds blocks this press, while the same move after 0.4 seconds starts the
        // drag.
        if (dragStarted)
            FollowPointer();
        else if (ShouldStartDragging(drag))
            StartDrag(drag);
        else if (!IsInThresholdArea(drag))
            inhibitDrag = true;
    }

    private void StartDrag(DragArgs args)
    {
        if (boundsType == BoundsLimit.Parent)
            TakeBoundsOfParent();
        draggedObject = InstantiateObjectForDragging();
        if (!draggedObject.Alive())
            throw new InvalidOperationException("Dragged object should not be null!");
        dragStarted = true;
        draggedObject.Enabled = false;
        InitializeObjectForDragging();
        draggedObject.IncludeInLayout = false;
        FollowPointer();
        if (hideOriginalObjectDuringDrag)
            MyComponent.Visible = false;
        if (disableOriginalObjectDuringDrag)
        {
            MyComponent.Enabled = false;
            MyComponent.CameraEventManager?.ForceRaycast();
        }
        // The source may have just been disabled above, so GlobalIsEnabled alone would not be
        // enough. AnnounceEnd uses the same test, before RestoreSource enables the source again.
        if (MyComponent.GlobalIsEnabled || disableOriginalObjectDuringDrag)
            MyComponent.CurrentUIState = NComponent.UIState.Dragged;
        OnDragStarted(args);
        MyComponent.Dispatch(DragStarted, new DragStartedEventArgs(MyComponent, MyComponent, draggedObject));
    }

    /// <summary>Shows the source again and removes the copy, even if a listener throws an exception.</summary>
    private void EndDrag(Vector2? dropPosition)
    {
        try
        {
            // The order matters to listeners: DragEnded and DragExit come first, then DragDropped,
            // and only then is the copy destroyed, so drop listeners can still read it.
            AnnounceEnd();
        }
        finally
        {
            try
            {
                RestoreSource();
                if (dropPosition is { } position && cachedCameraEventManager!.LastHitNComponent.OrNull() is { } target
                    && draggedObject != null)
                {
                    target.Dispatch(DragDropped, new DragDroppedEventArgs(target, MyComponent, draggedObject, position));
                }
            }
            finally
            {
                DestroyDraggedObject();
            }
        }
    }

    private void AnnounceEnd()
    {
        if (MyComponent.CurrentUIState == NComponent.UIState.Dragged
            && (MyComponent.GlobalIsEnabled || disableOriginalObjectDuringDrag))
        {
            MyComponent.CurrentUIState = NComponent.UIState.Normal;
        }

        OnDragEnded();
        MyComponent.Dispatch(DragEnded, new DragEndedEventArgs(MyComponent, MyComponent));
        NotifyHover(null);
    }

    private void RestoreSource()
    {
        // With animations, Show is the callback, so a hidden source reappears only when the 0.5
        // second move ends.
        if (useAnimations && draggedObject.Alive())
            PerformMoving(draggedObject, draggedObject.Transform.Position, Transform.Position, 0.5f, Show);
        else
            Show();
        MyComponent.Enabled = true;

        void Show()
        {
            if (hideOriginalObjectDuringDrag)
                MyComponent.Visible = true;
        }
    }

    /// <summary>
    /// Going from A to B raises DragExit on A, then DragEnter and DragHover on B. An unchanged
    /// component gets only DragHover, and null just ends the last hover.
    /// </summary>
    private void NotifyHover(NComponent? hovered)
    {
        if (!ReferenceEquals(hovered, lastHoveredElement))
        {
            if (lastHoveredElement.Alive())
            {
                ShowHover(lastHoveredElement, NComponent.UIState.Normal);
                lastHoveredElement.Dispatch(DragExit, new DragExitEventArgs(lastHoveredElement, MyComponent));
            }
            if (hovered != null)
            {
                ShowHover(hovered, NComponent.UIState.DraggedOver);
                hovered.Dispatch(DragEnter, new DragEnterEventArgs(hovered, MyComponent));
            }
        }
        hovered?.Dispatch(DragHover, new DragHoverEventArgs(hovered, MyComponent));
        lastHoveredElement = hovered;
    }

    private static void ShowHover(NComponent component, NComponent.UIState state)
    {
        // The source can lie below the pointer itself, and its Dragged state must not be
        // overwritten, since AnnounceEnd checks for it.
        if (component.GlobalIsEnabled && component.CurrentUIState != NComponent.UIState.Dragged)
            component.CurrentUIState = state;
    }
}
