namespace Gloamcraft.Client;

/// <summary>Moves a group smoothly towards a target position, size and opacity within its component.</summary>
public class PhysicalDraggable : DraggableNoInstantiate
{
    protected const float DefaultPositionLerpSpeed = 12f;

    /// <summary>Smaller differences are ignored, so that a card at rest is not drawn again.</summary>
    private const float CloseEnough = 0.002f;

    [Authored] public float PositionLerpSpeed = DefaultPositionLerpSpeed;
    [Authored] public float ScaleLerpSpeed = 6f;
    [Authored] public float PivotLerpSpeed = 12f;
    [Authored] public float AlphaLerpSpeed = 4f;
    [Authored(Required = true)] public NGroup Holder;

    protected TargetState target;

    private Vector3 currentPivotOffset;

    /// <summary>In world coordinates. Setting it moves the holder.</summary>
    public Vector3 CurrentPivotPosition
    {
        get => Holder.PivotPosition(0.5f + currentPivotOffset.x, 0.5f + currentPivotOffset.y, currentPivotOffset.z);
        set => Holder.Transform.Position += value - CurrentPivotPosition;
    }

    /// <summary>Moves the group closer to its target. Called once per frame.</summary>
    protected void LerpToTargetState()
    {
        var position = CurrentPivotPosition;
        var scale = Holder.Transform.LocalScale;
        var pivotOffset = currentPivotOffset;
        Holder.Alpha = Approach(new Vector3(Holder.Alpha, 0f), new Vector3(target.Alpha, 0f), AlphaLerpSpeed).x;
        var newPosition = Approach(position, target.Position, PositionLerpSpeed);
        var newScale = Approach(scale, Vector3.One * target.Scale, ScaleLerpSpeed);
        currentPivotOffset = Approach(pivotOffset, target.PivotOffset, PivotLerpSpeed);
        if (newPosition.Equals(position) && newScale.Equals(scale) && currentPivotOffset.Equals(pivotOffset))
            return;
        Holder.Transform.LocalScale = newScale;
        CurrentPivotPosition = newPosition;
        Holder.InvalidatePosition();
    }

    private static Vector3 Approach(Vector3 value, Vector3 goal, float speed)
    {
        var way = goal - value;
        var isThere = MathF.Abs(way.x) < CloseEnough && MathF.Abs(way.y) < CloseEnough && MathF.Abs(way.z) < CloseEnough;
        return isThere ? value : value + way * MathF.Min(Clock.FrameTime * speed, 1f);
    }

    /// <param name="Position">The position of the holder's pivot in world coordinates.</param>
    /// <param name="PivotOffset">The distance of the pivot from the holder's centre, in fractions of its size.</param>
    protected record struct TargetState(Vector3 Position, float Scale, Vector3 PivotOffset, float Alpha);
}
