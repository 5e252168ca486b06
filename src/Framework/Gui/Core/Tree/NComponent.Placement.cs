namespace Gloamcraft.Framework;

/// <summary>
/// Positions are measured from the top left corner of the parent in actual pixels, with y pointing down. In the scene's
/// coordinates y points up.
/// </summary>
public partial class NComponent
{
    /// <summary>The pivot of the last scaling, in fractions of the size.</summary>
    private Vector2 scalingPivot;

    public float X
    {
        get => Transform.LocalPosition.x;
        set
        {
            if (!MathUtil.Approximately(value, X))
                PlaceAt(Transform.LocalPosition.SetX(value));
        }
    }

    public float Y
    {
        get => -Transform.LocalPosition.y;
        set
        {
            if (!MathUtil.Approximately(value, Y))
                PlaceAt(Transform.LocalPosition.SetY(-value));
        }
    }

    public float Z
    {
        get => Transform.LocalPosition.z;
        set
        {
            if (!MathUtil.Approximately(value, Z))
                PlaceAt(Transform.LocalPosition.SetZ(value));
        }
    }

    public Vector2 Position
    {
        get => new(X, Y);
        set => MoveTo(value.x, value.y);
    }

    public void MoveTo(float newX, float newY)
    {
        if (!MathUtil.Approximately(X, newX) || !MathUtil.Approximately(Y, newY))
            PlaceAt(new Vector3(newX, -newY, Z));
    }

    public void MoveTo(Vector2 newPosition) => MoveTo(newPosition.x, newPosition.y);

    public void MoveTo(float newX, float newY, float newZ)
    {
        if (!Scalar.Approximately(X, newX) || !Scalar.Approximately(Y, newY) || !Scalar.Approximately(Z, newZ))
            PlaceAt(new Vector3(newX, -newY, newZ));
    }

    public void MoveTo(Vector3 newPosition) => MoveTo(newPosition.x, newPosition.y, newPosition.z);

    public void MoveBy(float amountX, float amountY) => MoveBy(amountX, amountY, 0f);

    public void MoveBy(Vector2 amount) => MoveBy(amount.x, amount.y, 0f);

    public void MoveBy(float amountX, float amountY, float amountZ)
    {
        if (!Scalar.Approximately(amountX, 0f) || !Scalar.Approximately(amountY, 0f) || !Scalar.Approximately(amountZ, 0f))
            PlaceAt(Transform.LocalPosition + new Vector3(amountX, -amountY, amountZ));
    }

    public void MoveBy(Vector3 amount) => MoveBy(amount.x, amount.y, amount.z);

    public void RotateTo(Quaternion rotation)
    {
        if (rotation.Approximately(Transform.LocalRotation))
            return;
        Transform.LocalRotation = rotation;
        OnMove();
    }

    /// <summary>The angle is in degrees around the z axis.</summary>
    public void RotateTo(float angle)
    {
        Transform.LocalRotation = Quaternion.FromAngles(0f, 0f, angle);
        OnMove();
    }

    public void MoveToWorldPosition(Vector3 newPosition)
    {
        if (MathUtil.Approximately(Transform.Position, newPosition))
            return;
        Transform.Position = newPosition;
        OnMove();
    }

    /// <summary>Returns the world position of a point that is given in fractions of the component's size.</summary>
    public Vector3 PivotPosition(float offsetX, float offsetY, float offsetZ = 0f) =>
        Transform.TransformPoint(new Vector3(Width * offsetX, -Height * offsetY, offsetZ));

    /// <summary>Moves the component so that its pivot is at the world position.</summary>
    public void SetPivotPosition(Vector3 pivotPosition, float offsetX, float offsetY)
    {
        Transform.Position += pivotPosition - PivotPosition(offsetX, offsetY);
        OnMove();
    }

    /// <summary>
    /// Scales the component around the pivot. The pivot stays in place even if a layout moves the component later.
    /// </summary>
    public void ScaleFromCenter(Vector3 newScale, float pivotX = 0.5f, float pivotY = 0.5f)
    {
        scalingPivot = new Vector2(pivotX, pivotY);
        var pivot = PivotPosition(pivotX, pivotY);
        Transform.LocalScale = newScale;
        SetPivotPosition(pivot, pivotX, pivotY);
    }

    public void ScaleFromCenter(float newScale, float pivotX = 0.5f, float pivotY = 0.5f) =>
        ScaleFromCenter(new Vector3(newScale, newScale, newScale), pivotX, pivotY);

    /// <summary>
    /// Moves a scaled component. The position is that of the unscaled component, so the pivot of the scaling is in the same
    /// place.
    /// </summary>
    internal void MoveToAsAtFullSize(float x, float y, float fullWidth, float fullHeight)
    {
        var scale = Transform.LocalScale;
        MoveTo(x + (1f - scale.x) * fullWidth * scalingPivot.x, y + (1f - scale.y) * fullHeight * scalingPivot.y);
    }

    public void RotateFromCenter(Quaternion newRotation)
    {
        var center = PivotPosition(0.5f, 0.5f);
        Transform.Rotation = newRotation;
        SetPivotPosition(center, 0.5f, 0.5f);
    }

    public void RotateFromCenter(float angle) => RotateFromCenter(Quaternion.FromAngles(Transform.Angles.SetZ(angle)));

    public Vector3 GetScreenCoordinates() => TopLayersManager.Instance.ConvertWorldToScreenCoordinates(Transform.Position);

    public Vector3 GetScreenCoordinatesCenter() =>
        TopLayersManager.Instance.ConvertWorldToScreenCoordinates(PivotPosition(0.5f, 0.5f));

    /// <summary>Moves the component in front of a point of the 3D scene.</summary>
    public void ProjectToWorldPosition(Camera camera3D, Vector3 worldPosition, Pivot pivot)
    {
        var onScreen = camera3D.WorldToScreen(worldPosition);
        // The holder's local units are actual pixels, measured from the top left corner of the screen.
        var point = TopLayersManager.Instance.Holder.Transform.TransformPoint(onScreen.SetY(onScreen.y - Screen.Height));
        if (Parent is { } parent)
            point = parent.Transform.InverseTransformPoint(point);
        PivotUtil.MoveComponent(this, point.SetY(-point.y), pivot);
    }

    /// <summary>The pointer's position relative to the component. It is zero when no GUI camera renders the component.</summary>
    public Vector2 LocalTouchPosition
    {
        get
        {
            if (CameraEventManager is not { Camera: { } camera } manager)
                return default;
            // The GUI may be rendered with perspective, so the ray is intersected with the component's plane.
            var ray = camera.NScreenPointToRay(manager.LastMousePosition);
            var origin = Transform.InverseTransformPoint(ray.Origin);
            var direction = Transform.InverseTransformVector(ray.Direction);
            var local = direction.z == 0f ? origin : origin - direction * (origin.z / direction.z);
            return new Vector2(local.x, -local.y);
        }
    }

    private void PlaceAt(Vector3 localPosition)
    {
        Transform.LocalPosition = localPosition;
        OnMove();
    }
}
