namespace Gloamcraft.Framework;

/// <summary>The position of the dragged copy.</summary>
public partial class DraggableAddon
{
    /// <summary>Places the copy in front of everything else when the camera is orthographic.</summary>
    private const float ZDepth = -1000f;

    /// <summary>The distance from the pointer to the copy's top left corner in pixels, with y pointing down.</summary>
    public Vector2 DistanceFromDraggingPositionToObjectsPivot
    {
        get
        {
            if (pivotForDragging == DraggingPivot.ClickPosition)
                return new Vector2(-LocalTouchPositionWhenDragStarted.x, -LocalTouchPositionWhenDragStarted.y);
            var measured = draggedObject.Alive() ? draggedObject : MyComponentExists ? MyComponent : null;
            return (measured, pivotForDragging) switch
            {
                (not null, DraggingPivot.Center) => new Vector2(-measured.Width / 2f, -measured.Height / 2f),
                (not null, DraggingPivot.BottomCenter) => new Vector2(-measured.Width / 2f, -measured.Height),
                _ => default,
            };
        }
    }

    /// <summary>Moves the copy for a pointer position that is given in fractions of the screen, with y pointing up.</summary>
    public void MoveTo(Vector3 viewportPoint)
    {
        if (!draggedObject.Alive())
            throw new InvalidOperationException("Dragged object mustn't be null");
        var min = draggingBounds.Min;
        var max = draggingBounds.Max;
        var x = Scalar.Clamp(viewportPoint.x, min.x, max.x - draggedObject.Width / Screen.Width);
        var y = Scalar.Clamp(viewportPoint.y, min.y + draggedObject.Height / Screen.Height, max.y);
        var target = ToHolder(x, y);
        PerformMoving(draggedObject, draggedObject.Transform.Position, target, 0.1f);
    }

    /// <summary>Moves a component between two positions in the coordinates of its parent.</summary>
    public void PerformMoving(NComponent component, Vector3 start, Vector3 end, float duration, Action? callback = null)
    {
        if (!useAnimations)
        {
            Place(end);
            callback.CallIfNotNull();
            return;
        }
        NAnimator.StopAndClearAnimation(ref lastTriggeredAnimation, skipCallback: false);
        lastTriggeredAnimation = AddAnimation(Place, EasingFunctions.Linear, start, end, duration, duration, callback: callback);

        void Place(Vector3 point)
        {
            if (component.Alive())
                component.MoveTo(point.x, -point.y, end.z);
        }
    }

    private void FollowPointer() =>
        MoveTo(cachedCamera!.NScreenToViewportPoint(Pointer + DistanceFromDraggingPositionToObjectsPivot));

    private Vector3 ToHolder(float x, float y)
    {
        var holder = draggedObject!.Transform.Parent!;
        var cameraZ = cachedCamera!.Transform.Position.z;
        if (GuiSettings.Instance.UseOrthographicCamera)
            return holder.InverseTransformPoint(cachedCamera.ViewportToWorld(new Vector3(x, y, -cameraZ))).SetZ(ZDepth);
        // The source may have another distance from the camera, so the copy is scaled to the same apparent size.
        var z = Transform.Position.z;
        var scale = MathF.Abs((cameraZ - z) / cameraZ);
        draggedObject.Transform.LocalScale = new Vector3(scale, scale, scale);
        return holder.InverseTransformPoint(cachedCamera.ViewportToWorld(new Vector3(x, y, z - cameraZ)));
    }
}
