namespace Gloamcraft.Framework;

/// <summary>
/// How far the content glides after a release, and where it comes to rest. A scroll position is the negated offset: 0 at the
/// start, growing towards the end.
/// </summary>
public partial class NDraggableContentHolder
{
    private const float MinimumTimeToSnap = 0.4f;
    private const float MinimumMillimetersToSnap = 20f;

    /// <summary>The share of the remaining way that momentum stands for.</summary>
    private const float GlideFactor = 0.1f;

    private List<float>? verticalContentSnapPositions;
    private List<float>? horizontalContentSnapPositions;

    public bool HasContentSnapPoints => verticalContentSnapPositions != null || horizontalContentSnapPositions != null;

    /// <summary>Ascending scroll positions, kept by reference. Setting them moves the content to one at once.</summary>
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

    /// <summary>Lets the content glide on and come to rest at a snap position.</summary>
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

    /// <summary>A turn of the wheel ends on a snap position too, and always on another one if there is one.</summary>
    private void TurnToNextSnapPoint(float amount, List<float> positions)
    {
        StopMoving();
        var (offset, last) = (ContentOffset[WheelAxis], LastScrollPosition[WheelAxis]);
        var index = FindClosestSnapPointIndex(-offset, positions);
        var destination = -offset - amount;
        var target = positions.FindPredecessor(destination);
        // Not further than the wheel was turned, but at least to the neighbour.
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
    /// The snap position for a scroll position. After a quick or long swipe it is the one on the swipe's side, otherwise the
    /// nearer one; a positive movement goes towards the start.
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
