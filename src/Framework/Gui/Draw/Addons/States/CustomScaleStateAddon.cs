using UIState = Gloamcraft.Framework.NComponent.UIState;

namespace Gloamcraft.Framework;

/// <summary>
/// Scales the component around its centre in each state. By default, a pressed component becomes slightly smaller.
/// </summary>
public class CustomScaleStateAddon : AbstractAnimatedStateAddon<NComponent>
{
    [Authored] private bool scaleFromCenter = true;
    [Authored] private Vector3 normalScale = Vector3.One;
    [Authored] private Vector3 overScale = Vector3.One;
    [Authored] private Vector3 downScale = new(0.96f, 0.96f, 0.96f);
    [Authored] private Vector3 disabledScale = Vector3.One;
    [Authored] private Vector3 draggedScale = Vector3.One;
    [Authored] private Vector3 draggedOverScale = Vector3.One;
    [Authored] private NComponent? target;

    /// <summary>Whether the position of the unscaled component is stored in the next two fields.</summary>
    private bool setOriginalPosition;
    private float originalX;
    private float originalY;

    public bool ScaleFromCenter { get => scaleFromCenter; set => scaleFromCenter = value; }
    public Vector3 NormalScale { get => normalScale; set => SetValue(ref normalScale, value, UIState.Normal); }
    public Vector3 OverScale { get => overScale; set => SetValue(ref overScale, value, UIState.Over); }
    public Vector3 DownScale { get => downScale; set => SetValue(ref downScale, value, UIState.Down); }
    public Vector3 DisabledScale { get => disabledScale; set => SetValue(ref disabledScale, value, UIState.Disabled); }
    public Vector3 DraggedScale { get => draggedScale; set => SetValue(ref draggedScale, value, UIState.Dragged); }
    public Vector3 DraggedOverScale
    {
        get => draggedOverScale;
        set => SetValue(ref draggedOverScale, value, UIState.DraggedOver);
    }

    public override NComponent? Target { get => target.OrNull(); set => target = value; }

    /// <summary>Stores the current position as that of the unscaled component.</summary>
    public void UpdateOrigianlPosition()
    {
        if (Target is { } scaled)
        {
            originalX = scaled.X;
            originalY = scaled.Y;
        }
    }

    /// <summary>
    /// Must be called when a layout has moved the component. The position is read again at the next change of state.
    /// </summary>
    public void InvalidatePosition() => setOriginalPosition = false;

    public override void UpdateState(UIState state)
    {
        if (Target is not { } scaled)
            return;
        if (!setOriginalPosition || scaled.Transform.LocalScale == normalScale)
        {
            UpdateOrigianlPosition();
            setOriginalPosition = true;
        }
        var startScale = scaled.Transform.LocalScale;
        var endScale = Pick(state, normalScale, overScale, downScale, disabledScale, draggedScale, draggedOverScale);
        var start = scaled.Position;
        var end = endScale == normalScale
            ? new Vector2(originalX, originalY)
            : start + new Vector2(scaled.Width * (startScale.x - endScale.x), scaled.Height * (startScale.y - endScale.y)) * 0.5f;
        Change(progress =>
        {
            scaled.Transform.LocalScale = progress == 1f ? endScale : Vector3.LerpUnclamped(startScale, endScale, progress);
            if (scaleFromCenter)
                scaled.Position = progress == 1f ? end : Vector2.LerpUnclamped(start, end, progress);
            scaled.InvalidatePosition();
        });
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        if (!target.Alive() && MyComponentExists)
            target = MyComponent;
    }
}
