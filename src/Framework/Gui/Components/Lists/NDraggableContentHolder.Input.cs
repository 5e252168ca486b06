namespace Gloamcraft.Framework;

/// <summary>Handles dragging and the mouse wheel, and collects the momentum of a drag.</summary>
public partial class NDraggableContentHolder
{
    private const float MomentumTimeThreshold = 1f / 60f;

    /// <summary>In scaled pixels, so that the wheel moves the same part of a page in every window.</summary>
    private const float ScrollWheelFactor = -300f;
    private const float MinWheelScroll = 0.1f;

    /// <summary>How much momentum is lost per second, in pixels.</summary>
    private static readonly Dimension DampingSpeedCoefficient = new(1000f, 100f);

    private bool pressed;

    /// <summary>True from the first accepted step of a drag until the release.</summary>
    private bool isBeingDragged;
    private Vector3 totalDragMovement;
    private float swipeStartTime;
    private Vector3 swipeAmount;
    private float lastTimeOfMomentumGain;

    private bool IgnoresInput => !draggingEnabled || disableDragIfFits && ContentFitsPanel;

    /// <summary>
    /// The axis that the mouse wheel moves. Content that can only move horizontally uses the wheel too, because a desktop has no
    /// other way to scroll it.
    /// </summary>
    private int WheelAxis => movementScale.y == 0f ? 0 : 1;

    /// <summary>
    /// Whether the mouse wheel moves the content. It is false for pages that lie side by side, because the wheel would stop
    /// between two of them.
    /// </summary>
    public bool FollowsWheel { get; set; } = true;

    /// <summary>Returns whether the drag would move the content if the event reached this component.</summary>
    public bool WouldScroll(DragArgs drag) => GuiSettings.Instance.SwipeEnabled && !IgnoresInput && CanUseDrag(drag);

    private void OnPressStateChanged(EventArgs args)
    {
        if (args is PressArgs press)
            pressed = press.IsDown;
    }

    private void OnPress(EventArgs args)
    {
        DispatchAgain(DraggableContentHolderPressed, args);
        if (IgnoresInput)
            return;
        shouldRecalculateBounds = true;
        if (pressed)
        {
            totalDragMovement = default;
            StartSwipe();
            StopMoving();
            args.Consume();
        }
        else if (isBeingDragged)
        {
            FinishDrag(args);
        }
        else
        {
            ConstrainContentMovement();
            if (HasContentSnapPoints)
                AnimateContentMovementWithMomentum(momentum);
        }
    }

    private void FinishDrag(EventArgs args)
    {
        if (!ConstrainContentMovement() && dragEffect != DragEffectType.None)
            AnimateContentMovementWithMomentum(momentum);
        Dispatch(OnDragFinished, new DraggableContentMovedArgs(this, totalDragMovement, true, false, true));
        if (inhibitEvents)
            args.Consume();
        isBeingDragged = false;
        totalDragMovement = default;
    }

    private void OnDrag(EventArgs args)
    {
        if (args is not DragArgs drag || !WouldScroll(drag))
            return;
        isBeingDragged = true;
        if (inhibitEvents)
            args.Consume();
        var delta = Vector3.Scale(drag.Delta, movementScale);
        if (movingOnMultipleAxisRestricted)
        {
            if (movementScale.x != 0f && drag.Type == DragArgs.DragType.SwipeHorizontal)
                delta.y = 0f;
            else
                delta.x = 0f;
        }

        totalDragMovement += delta;
        if (delta.SquaredLength > 0.0001f)
        {
            UpdateSwipe(delta);
            GainMomentum(delta);
            MoveContent(WithRubberBand(delta), ContentMovementReason.Drag);
        }
        else
        {
            momentum = default;
        }

        ConstrainContentMovement();
        // The release at the end of a drag must not count as a click.
        if (CameraEventManager is { } manager)
            manager.ShouldConsumeNextClickEvent = true;
        DispatchAgain(DraggableContentHolderDragged, args);
    }

    private void OnScroll(EventArgs args)
    {
        if (args is not ScrollArgs scroll || IgnoresInput || !FollowsWheel || movementScale is { x: 0f, y: 0f })
            return;
        DispatchAgain(DraggableContentHolderScrolled, args);
        var delta = scroll.Delta;
        if (Scalar.Approximately(delta, 0f))
            return;
        if (MathF.Abs(delta) < MinWheelScroll)
            delta = Scalar.Sign(delta) * MinWheelScroll;
        if (inhibitEvents)
            args.Consume();
        var amount = Dimension.ScaledPixelsToReal(delta * ScrollWheelFactor);
        if ((WheelAxis == 0 ? horizontalContentSnapPositions : verticalContentSnapPositions) is { Count: > 0 } positions)
            TurnToNextSnapPoint(amount, positions);
        else
            MoveContent(AlongWheel(amount), ContentMovementReason.MouseWheelScroll);
        shouldRecalculateBounds = true;
    }

    private Vector3 AlongWheel(float amount) => WheelAxis == 0 ? new Vector3(amount, 0f) : new Vector3(0f, amount);

    /// <summary>A drag without a clear direction only moves content that can move on both axes.</summary>
    private bool CanUseDrag(DragArgs drag)
    {
        var horizontal = movementScale.x != 0f;
        var vertical = movementScale.y != 0f;
        return horizontal && vertical
            || horizontal && drag.Type == DragArgs.DragType.SwipeHorizontal
            || vertical && drag.Type == DragArgs.DragType.SwipeVertical;
    }

    private void StartSwipe()
    {
        swipeAmount = default;
        swipeStartTime = Clock.GameTime;
    }

    private void UpdateSwipe(Vector3 delta) =>
        swipeAmount = delta.x * swipeAmount.x < 0f || delta.y * swipeAmount.y < 0f ? swipeAmount + delta : delta;

    private void GainMomentum(Vector3 delta)
    {
        if (dragEffect is DragEffectType.None or DragEffectType.OnlySnap)
            return;
        if (dragEffect == DragEffectType.OnlyVerticalMomentum)
            delta.x = 0f;
        else if (dragEffect == DragEffectType.OnlyHorizontalMomentum)
            delta.y = 0f;
        momentum += delta;
        lastTimeOfMomentumGain = Clock.GameTime;
    }

    /// <summary>
    /// Shortens a step that moves the content out of bounds. The factor is the average of the spring's factors at the start and
    /// at the end of the step.
    /// </summary>
    private Vector3 WithRubberBand(Vector3 delta)
    {
        if (!restrictWithinPanel || IsClampHard)
            return delta;
        var constraint = CalculateConstraintVector();
        for (var axis = 0; axis < 2; axis++)
        {
            if (MathF.Abs(constraint[axis]) <= FloatPointErrorBuffer)
                continue;
            var here = SpringPushBackForPosition(constraint[axis]);
            var there = SpringPushBackForPosition(constraint[axis] - here * delta[axis]);
            delta[axis] *= (here + there) / 2f;
        }

        return delta;
    }

    /// <summary>
    /// Drops the momentum when no drag step has arrived for a moment, so that content doesn't glide after the finger has rested.
    /// </summary>
    private void UpdateMomentum()
    {
        if (momentum.x == 0f && momentum.y == 0f)
            return;
        if (Clock.GameTime - lastTimeOfMomentumGain >= MomentumTimeThreshold)
        {
            momentum = default;
            return;
        }

        var loss = DampingSpeedCoefficient * Clock.FrameTime;
        momentum.x = MathUtil.AddTowardZero(momentum.x, loss);
        momentum.y = MathUtil.AddTowardZero(momentum.y, loss);
    }

    /// <summary>Raises the event again with the same arguments, and restores their current target afterwards.</summary>
    private void DispatchAgain(EventType type, EventArgs args)
    {
        var current = args.CurrentTarget;
        Dispatch(type, args);
        args.CurrentTarget = current;
    }
}
