/*
 * Turns pointer input into moves of the handle. Drags go through MoveBar, presses and holds on the
 * track through MoveTowardsPointer and Page, and the wheel through OnScroll; without steps they
 * all end in ChangeSliderPosition. The handle's handlers consume their events so that the track
 * does not act on them too. With steps, OnSliderDragFinished settles the handle on release, and
 * hasSliderMoved, set by MoveBar, tells it a drag from a tap.
 */
namespace Gloamcraft.Framework;

/// <summary>Handles the pointer and the mouse wheel on the handle and on the track.</summary>
public partial class NScrollBar
{
    /// <summary>Whether the slider has moved since the last press or since the last drag began.</summary>
    private bool hasSliderMoved;
    private bool isSliderDraggingInProgress;

    /// <summary>The position on the handle at which the drag began.</summary>
    private float sliderDragStartPosition;

    protected override void OnStart()
    {
        base.OnStart();
        Reposition();
        Subscribe(MouseEvents.OnPress, OnPress);
        Subscribe(MouseEvents.OnHold, OnHold);
        Subscribe(MouseEvents.OnDrag, OnTrackDrag);
        if (IsScrollingEnabled)
            Subscribe(MouseEvents.OnScroll, OnScroll);
        Subscribe(SliderDragFinished, OnSliderDragFinished);
        Subscribe(SliderDragStarted, OnSliderDragStarted);
        if (SliderComponent is { } slider)
        {
            SafeSubscribe(slider, MouseEvents.OnHold, OnSliderHold);
            SafeSubscribe(slider, MouseEvents.OnDrag, OnSliderDrag);
            SafeSubscribe(slider, MouseEvents.OnPress, OnSliderPress);
        }

        if (!UseSteps)
            return;
        // Snaps a start position that lies between two steps: with 4 steps, 0.6 gives step 2 and
        // then position 0.5.
        CurrentStep = FindClosestPoint(Position);
        Position = (float)CurrentStep / NumberOfSteps;
    }

    private static void OnSliderHold(EventArgs args) => args.Consume();

    private static void OnTrackDrag(EventArgs args) => args.Consume();

    private float Along(Vector2 place) => IsHorizontal ? place.x : place.y;

    private void OnSliderDrag(EventArgs args)
    {
        args.Consume();
        var pointer = Along(SliderComponent!.LocalTouchPosition);
        if (!isSliderDraggingInProgress)
        {
            isSliderDraggingInProgress = true;
            // The pointer has already moved by Delta when the first drag event arrives, so
            // subtracting it gives the point that was grabbed: 14 with a delta of 4 gives 10, and
            // the handle moves by 4.
            sliderDragStartPosition = pointer - Along(((DragArgs)args).Delta);
            // Must come before MoveBar, because OnSliderDragStarted clears hasSliderMoved and
            // would otherwise erase the first movement.
            Dispatch(SliderDragStarted, new EventArgs(this, true, true));
        }

        MoveBar(pointer - sliderDragStartPosition);
    }

    private void OnSliderPress(EventArgs args)
    {
        args.Consume();
        if (args is PressArgs { IsDown: true })
        {
            Dispatch(SliderPressed, new EventArgs(this, true, true));
            return;
        }

        isSliderDraggingInProgress = false;
        Dispatch(SliderDragFinished, new EventArgs(this, true, true));
        Dispatch(SliderClicked, new EventArgs(this, true, true));
    }

    private void OnSliderDragStarted() => hasSliderMoved = false;

    /// <summary>Called whenever the handle is released, even after a tap without movement.</summary>
    private void OnSliderDragFinished()
    {
        if (UseSteps)
        {
            if (hasSliderMoved || !moveStepOnClick)
            {
                // The invalid value makes sure that the step event is raised.
                currentStep = -1;
                CurrentStep = FindClosestPoint(Position);
            }
            else
            {
                // A tap moves one step forward, and back only from the last step: with 4 steps, 3
                // becomes 4 and 4 becomes 3.
                CurrentStep += CurrentStep < NumberOfSteps ? 1 : -1;
            }
        }

        hasSliderMoved = false;
    }

    private void OnPress(EventArgs args)
    {
        if (args is PressArgs { IsDown: true })
        {
            MoveTowardsPointer();
            Dispatch(ScrollBarPressed, new EventArgs(this, true, true));
        }
        else
        {
            Dispatch(ScrollBarClicked, new EventArgs(this, true, true));
            hasSliderMoved = false;
        }

        args.Consume();
    }

    private void OnHold(EventArgs args)
    {
        MoveTowardsPointer();
        args.Consume();
    }

    private void MoveTowardsPointer()
    {
        if (SliderComponent is not { } slider)
            return;
        // Measured from the start of the handle, so a pointer between 0 and SliderComponentSize is
        // on the handle and moves nothing. This also stops the paging during a hold once the
        // handle is under the pointer.
        var pointer = Along(slider.LocalTouchPosition);
        if (pointer < 0f)
            Page(pointer);
        else if (pointer > SliderComponentSize)
            Page(pointer - SliderComponentSize);
    }

    /// <summary>
    /// Moves the handle by one page towards a press on the track, but not past it. The distance between handle and press is in
    /// pixels.
    /// </summary>
    private void Page(float distance)
    {
        var direction = distance > 0f ? 1 : -1;
        if (UseSteps)
        {
            CurrentStep = FindClosestPoint(Position) + direction;
            return;
        }

        var room = SliderParentSize - SliderComponentSize;
        if (room <= 0f)
            return;
        // With a track of 200 pixels and a handle of 50, room is 150 and a page is 0.333. From
        // position 0.2, a press 30 pixels past the handle gives a pressedPlace of 0.4, so the
        // target of 0.533 is cut to 0.4.
        var target = position + direction * (scrollRelativeToSliderSize ? SliderComponentSize / room : pressedIncrement);
        var pressedPlace = position + distance / room;
        ChangeSliderPosition(direction > 0 ? Scalar.Clamp(target, 0f, pressedPlace) : Scalar.Clamp(target, pressedPlace, 1f));
        Dispatch(MovedOnPressOrHold, new MovedOnPressOrHoldArgs(this, direction));
    }

    private void OnScroll(EventArgs args)
    {
        if (args is not ScrollArgs { Delta: var delta })
            return;
        if (!UseSteps)
        {
            // The sum may leave the range from 0 to 1, and the Position setter clamps it. A delta
            // of 0.1 with an increment of 0.03 moves the handle by 0.03.
            ChangeSliderPosition(position + delta * ScrollDeltaMultipliers * scrollIncrement);
            args.Consume();
        }
        else if (clampToSteps)
        {
            // Only the sign counts, so a large delta still moves one step.
            CurrentStep = FindClosestPoint(Position) + (int)Scalar.Sign(delta);
        }
        else
        {
            EngineLog.Warning("Scrolling is not supported when steps are used, and ClampToSteps is off.", this);
        }
    }
}
