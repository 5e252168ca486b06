namespace Gloamcraft.Framework;

/// <summary>
/// Moves the content with or without animation, and returns it to its bounds either immediately or by a spring.
/// </summary>
public partial class NDraggableContentHolder
{
    private const float SpringStrength = 30f;
    private const float MinMovementAnimationDuration = 0.3f;

    private Vector3 momentum;
    private NAnimation? currentAnimation;

    public Vector3 ContentOffset
    {
        get => contentGroup.Alive() ? new Vector3(contentGroup.X, contentGroup.Y) : default;
        set => MoveContent(value - ContentOffset, ContentMovementReason.NotUserInput);
    }

    private bool IsClampHard => Scalar.Approximately(springLimit, 0f);

    /// <summary>
    /// All movements of the content go through this method. The mouse wheel can't move the content out of its bounds.
    /// </summary>
    public virtual void MoveContent(Vector3 amount, ContentMovementReason reason)
    {
        if (Scalar.Approximately(amount.SquaredLength, 0f) || !contentGroup.Alive())
            return;
        if (reason == ContentMovementReason.MouseWheelScroll)
        {
            var axis = WheelAxis;
            var offset = ContentOffset[WheelAxis];
            amount[axis] =
                MathUtil.Clamp(amount[axis], (axis == 0 ? Width : Height) - ContentBounds.Size[axis] - offset, -offset);
        }

        contentGroup.MoveBy(amount);
        contentBounds.center += amount;
        UpdatePanelClippingIfNeeded();
        UpdateShadowOverlays();
        // The event says that every movement was user input, because listeners expect it.
        Dispatch(OnDraggableContentMoved, new DraggableContentMovedArgs(this, amount, true, false, true));
    }

    public void MoveContentWorldSpace(Vector3 amount)
    {
        var local = Transform.InverseTransformPoint(amount) - Transform.InverseTransformPoint(Vector3.Zero);
        MoveContent(local.SetY(-local.y), ContentMovementReason.NotUserInput);
    }

    /// <summary>Sets the position by fractions without raising an event.</summary>
    public void SetDragAmount(float x, float y) =>
        contentGroup?.MoveTo(Scalar.Lerp(0f, Width - contentGroup.Width, x), Scalar.Lerp(Height - contentGroup.Height, 0f, y));

    /// <summary>Stops the running animation. Its callback still runs, at the next update.</summary>
    public void StopMoving()
    {
        NAnimator.StopAndClearAnimation(ref currentAnimation, false);
        momentum = default;
    }

    public void AnimateContentMovement(
        Vector3 positionDelta, float duration, Func<float, float> easingFunction, float delay = 0f, Action? callback = null)
    {
        StopMoving();
        Dispatch(AnimationStartedEvent, DefaultEventArgs);
        var previous = Vector3.Zero;
        // The size of the window may change during the animation.
        var startScale = Dimension.ScaledPixelScale;
        currentAnimation = AddAnimation(
            (Vector3 eased) =>
            {
                if (MoveAnimated((eased - previous) * (Dimension.ScaledPixelScale / startScale)))
                    previous = eased;
            },
            easingFunction, Vector3.Zero, positionDelta, duration, duration, delay, callback: () =>
            {
                Dispatch(AnimationEndedEvent, DefaultEventArgs);
                callback?.Invoke();
            });
    }

    /// <summary>
    /// Moves the content back into its bounds. Returns whether that was necessary. It does nothing while the content is held,
    /// unless the bounds are hard.
    /// </summary>
    public bool ConstrainContentMovement()
    {
        if (!restrictWithinPanel || currentAnimation is { IsPlaying: true } || !IsClampHard && pressed)
            return false;
        var constraint = CalculateConstraintVector();
        for (var axis = 0; axis < 3; axis++)
        {
            if (movementScale[axis] == 0f)
                constraint[axis] = 0f;
        }
        if (constraint.SquaredLength <= FloatPointErrorBuffer)
            return false;
        if (!IsClampHard)
        {
            AnimateSpringPushback(constraint);
            return true;
        }

        MoveContent(constraint, ContentMovementReason.NotUserInput);
        StopMoving();
        GetComponent<PanelsSyncAddon>()?.OtherPanel?.StopMoving();
        return true;
    }

    /// <summary>Returns the movement that would bring the content back into its bounds.</summary>
    public Vector3 CalculateConstraintVector()
    {
        var box = ContentBounds;
        return new Vector3(Correction(box.Min.x, box.Max.x, Width), Correction(box.Min.y, box.Max.y, Height));
    }

    public void AnimateSpringPushback(Vector3 constraint)
    {
        var duration = MathF.Max(
            minMovementAnimationDurationFactor * MathF.Sqrt(constraint.Length / SpringStrength), MinMovementAnimationDuration);
        AnimateContentMovement(constraint, duration, EasingFunctions.EaseOutQuadratic);
        Dispatch(OnAnimateSpringPushback, new AnimateSpringPushbackArgs(this, constraint, true, true));
    }

    public float CalculateAnimationDuration(Vector3 momentum) =>
        MathF.Max(minMovementAnimationDurationFactor * MathF.Sqrt(momentum.Length), MinMovementAnimationDuration);

    /// <summary>Content that is longer than the area must cover the area. Shorter content must lie inside it.</summary>
    private static float Correction(float start, float end, float area)
    {
        var excess = MathF.Max(end - start - area, 0f);
        return MathF.Max(-excess - start, 0f) - MathF.Max(end - (area + excess), 0f);
    }

    /// <summary>Returns 1 for content within its bounds. The factor falls to 0 at the spring's limit.</summary>
    private float SpringPushBackForPosition(float position) =>
        MathF.Abs(position) <= FloatPointErrorBuffer ? 1f : Scalar.Clamp01(1f - MathF.Sqrt(MathF.Abs(position / springLimit)));

    /// <summary>Moves the content by one step of an animation. Returns false when it has reached a hard bound.</summary>
    private bool MoveAnimated(Vector3 amount)
    {
        if (restrictWithinPanel)
        {
            var constraint = CalculateConstraintVector();
            if (!IsClampHard)
            {
                amount = AddSpringEffect(amount, constraint);
            }
            else if (constraint.SquaredLength > FloatPointErrorBuffer)
            {
                StopMoving();
                shouldRecalculateBounds = true;
                ConstrainContentMovement();
                return false;
            }
        }

        MoveContent(amount, ContentMovementReason.NotUserInput);
        return true;
    }

    /// <summary>Slows a movement out of the bounds, and reverses it when it is slow enough.</summary>
    private Vector3 AddSpringEffect(Vector3 amount, Vector3 constraint)
    {
        if (constraint.SquaredLength <= FloatPointErrorBuffer)
            return amount;
        for (var axis = 0; axis < 2; axis++)
        {
            if (Scalar.Sign(amount[axis]) != -Scalar.Sign(constraint[axis])
                || MathF.Abs(constraint[axis]) <= FloatPointErrorBuffer)
            {
                continue;
            }

            amount[axis] *= SpringPushBackForPosition(constraint[axis]);
            if (!pressed && currentAnimation != null && MathF.Abs(amount[axis] / Clock.FrameTime) < 4f * springLimit)
            {
                AnimateSpringPushback(constraint);
                amount[axis] = 0f;
            }
            else
            {
                momentum[axis] = 0f;
            }
        }

        return amount;
    }
}
