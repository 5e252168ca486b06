namespace Gloamcraft.Framework;

/// <summary>Where the copy is.</summary>
public partial class DraggableAddon
{
    /// <summary>Brings the copy to the front under an orthographic camera.</summary>
    private const float ZDepth = -1000f;

    /// <summary>From the pointer to the copy's top-left corner, in pixels, y downwards.</summary>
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

    /// <summary>Places the copy for a pointer at that point, given as fractions of the screen, y upwards.</summary>
    public void MoveTo(Vector3 viewportPoint)
    {
        if (!draggedObject.Alive())
            throw new InvalidOperationException("Dragged object mustn't be null");
        var (min, max) = (draggingBounds.Min, draggingBounds.Max);
        var x = Scalar.Clamp(viewportPoint.x, min.x, max.x - draggedObject.Width / Screen.Width);
        var y = Scalar.Clamp(viewportPoint.y, min.y + draggedObject.Height / Screen.Height, max.y);
        var target = ToHolder(x, y);
        PerformMoving(draggedObject, draggedObject.Transform.Position, target, 0.1f);
    }

    /// <summary>From one point to another in the space of the component's parent.</summary>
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
        // The source may lie at another depth: the copy gets its apparent size.
        var z = Transform.Position.z;
        var scale = MathF.Abs((cameraZ - z) / cameraZ);
        draggedObject.Transform.LocalScale = new Vector3(scale, scale, scale);
        return holder.InverseTransformPoint(cachedCamera.ViewportToWorld(new Vector3(x, y, z - cameraZ)));
    }
}
