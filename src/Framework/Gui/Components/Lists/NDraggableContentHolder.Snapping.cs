namespace Gloamcraft.Framework;

/// <summary>
/// Calculates how far the content glides after a release and where it stops. A scroll position is the negated offset: 0 at the
/// start, and increasing towards the end.
/// </summary>
public partial class NDraggableContentHolder
{
    private const float MinimumTimeToSnap = 0.4f;
    private const float MinimumMillimetersToSnap = 20f;

    /// <summary>The distance of a glide is the momentum divided by this factor.</summary>
    private const float GlideFactor = 0.1f;

    private List<float>? verticalContentSnapPositions;
    private List<float>? horizontalContentSnapPositions;

    public bool HasContentSnapPoints => verticalContentSnapPositions != null || horizontalContentSnapPositions != null;

    /// <summary>
    /// The scroll positions at which the content can stop, in ascending order. The list is not copied. Setting it moves the
    /// content to one of the positions immediately.
    /// </summary>
    public List<float>? VerticalContentSnapPoints
    {
        get => verticalContentSnapPositions;
        set
        {
            verticalContentSnapPositions = value;
            if (value == null)
                return;
            var offset = ContentOffset;
            ContentOffset = offset.SetY(-FindCorrectionForSnap(-offset.y, value, LastScrollPosition.y, 0f));
        }
    }

    /// <inheritdoc cref="VerticalContentSnapPoints"/>
    public List<float>? HorizontalContentSnapPoints
    {
        get => horizontalContentSnapPositions;
        set
        {
            horizontalContentSnapPositions = value;
            if (value == null)
                return;
            var offset = ContentOffset;
            ContentOffset = offset.SetX(-FindCorrectionForSnap(-offset.x, value, LastScrollPosition.x, 0f));
        }
    }

    private Vector2 LastScrollPosition =>
        contentGroup.Alive() ? new Vector2(contentGroup.Width - Width, contentGroup.Height - Height) : default;

    public int FindClosestVerticalSnapPointIndex(float destination) =>
        FindClosestSnapPointIndex(destination, verticalContentSnapPositions);

    public int FindClosestHorizontalSnapPointIndex(float destination) =>
        FindClosestSnapPointIndex(destination, horizontalContentSnapPositions);

    private static int FindClosestSnapPointIndex(float destination, List<float>? positions)
    {
        if (positions is not { Count: > 0 })
            return 0;
        var before = positions.FindPredecessor(destination);
        return before == positions.Count - 1
            || MathF.Abs(destination - positions[before]) < MathF.Abs(positions[before + 1] - destination)
            ? before
            : before + 1;
    }

    /// <summary>Lets the content glide after a release and stop at a snap position.</summary>
    private void AnimateContentMovementWithMomentum(Vector3 momentum)
    {
        var offset = ContentOffset;
        var destination = -(offset + CalculateAnimationDistance(momentum));
        var last = LastScrollPosition;
        var target = new Vector3(
            -FindCorrectionForSnap(destination.x, horizontalContentSnapPositions, last.x, swipeAmount.x),
            -FindCorrectionForSnap(destination.y, verticalContentSnapPositions, last.y, swipeAmount.y),
            destination.z);
        AnimateContentMovement(target - offset, CalculateAnimationDuration(momentum), EasingFunctions.EaseOutQuartic);
    }

    /// <summary>
    /// Moves the content to a snap position after a turn of the mouse wheel. It always leaves the current one if there is another
    /// in that direction.
    /// </summary>
    private void TurnToNextSnapPoint(float amount, List<float> positions)
    {
        StopMoving();
        var offset = ContentOffset[WheelAxis];
        var last = LastScrollPosition[WheelAxis];
        var index = FindClosestSnapPointIndex(-offset, positions);
        var destination = -offset - amount;
        var target = positions.FindPredecessor(destination);
        // The content moves no further than the wheel was turned, but at least to the next position.
        target = amount < 0f
            ? Math.Max(target, index + 1)
            : Math.Min(positions[target] < destination ? target + 1 : target, index - 1);
        target = Scalar.Clamp(target, 0, positions.Count - 1);
        var place = MathF.Min(positions[target], MathF.Max(last, positions[0]));
        AnimateContentMovement(AlongWheel(-place - offset), MinMovementAnimationDuration, EasingFunctions.EaseOutQuartic);
    }

    private Vector3 CalculateAnimationDistance(Vector3 momentum)
    {
        var distance = momentum / GlideFactor;
        if (maxHorizontalAnimationDistancePanelWidth && MathF.Abs(distance.x) > Width)
            distance.x = Scalar.Sign(distance.x) * Width;
        return distance;
    }

    /// <summary>
    /// Returns the snap position for a destination. After a quick or long swipe it is the next one in the direction of the swipe,
    /// otherwise the nearest one. A positive movement goes towards the start.
    /// </summary>
    private float FindCorrectionForSnap(float destination, List<float>? positions, float maxSnap, float movement)
    {
        if (positions is not { Count: > 0 })
            return destination;
        var index = positions.FindPredecessor(destination);
        var before = positions[index];
        if (index == positions.Count - 1)
            return before;
        var next = MathF.Min(positions[index + 1], maxSnap);
        var isSwipe = isBeingDragged && (Clock.GameTime - swipeStartTime < MinimumTimeToSnap
            || Dimension.ScaledPixelsToMillimeters(MathF.Abs(movement)) > MinimumMillimetersToSnap);
        if (isSwipe)
            return movement > 0f ? before : next;
        return MathF.Abs(destination - before) < MathF.Abs(next - destination) ? before : next;
    }
}
