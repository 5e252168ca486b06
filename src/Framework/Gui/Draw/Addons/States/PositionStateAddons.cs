/*
 * Shifts a component by the offset of its UI state, using relative moves instead of absolute
 * positions. The offset applied so far is remembered, and each step moves the target only by the
 * difference to it. This way a move made by other code, such as a layout, is kept.
 */
using UIState = Gloamcraft.Framework.NComponent.UIState;

namespace Gloamcraft.Framework;

/// <summary>Moves the component by an offset in each state except the normal one.</summary>
public class PositionStateAddon : AbstractAnimatedStateAddon<NComponent>
{
    [Authored] private DimensionVector2 overOffset = new();
    [Authored] private DimensionVector2 downOffset = new();
    [Authored] private DimensionVector2 disabledOffset = new();
    [Authored] private DimensionVector2 draggedOffset = new();
    [Authored] private DimensionVector2 draggedOverOffset = new();
    /// <summary>
    /// Must match what has actually been applied to the target, because both the start of the next
    /// change and each step are calculated from it.
    /// </summary>
    private readonly DimensionVector2 currentOffset = new();

    public DimensionVector2 OverOffset { get => overOffset; set => SetOffset(ref overOffset, value, UIState.Over); }
    public DimensionVector2 DownOffset { get => downOffset; set => SetOffset(ref downOffset, value, UIState.Down); }
    public DimensionVector2 DisabledOffset
    {
        get => disabledOffset;
        set => SetOffset(ref disabledOffset, value, UIState.Disabled);
    }
    public DimensionVector2 DraggedOffset { get => draggedOffset; set => SetOffset(ref draggedOffset, value, UIState.Dragged); }
    public DimensionVector2 DraggedOverOffset
    {
        get => draggedOverOffset;
        set => SetOffset(ref draggedOverOffset, value, UIState.DraggedOver);
    }

    /// <summary>The current offset in actual pixels.</summary>
    public Vector2 CurrentOffset { get => currentOffset.Vector2; set => currentOffset.Vector2 = value; }

    public override NComponent? Target
    {
        get => MyComponentExists ? MyComponent : null;
        set => throw new InvalidOperationException("Cannot add Target explicitly on PositionStateAddon");
    }

    public override void UpdateState(UIState state)
    {
        if (Target is not { } target)
            return;
        var start = CurrentOffset;
        // The normal state passes null, so the conversion to Vector2 has to accept it.
        Vector2 end = Pick(state, null, overOffset, downOffset, disabledOffset, draggedOffset, draggedOverOffset);
        Change(progress =>
        {
            var offset = start + (end - start) * progress;
            // With an end offset of 10, progress 0.5 moves the target by 5, and progress 1 moves
            // it by the remaining 5.
            target.MoveBy(offset - CurrentOffset);
            CurrentOffset = offset;
        });
    }

    /// <summary>
    /// Compares the contents first, because SetValue may see two objects with equal contents as
    /// different. The old object is kept if they are nearly the same.
    /// </summary>
    private void SetOffset(ref DimensionVector2 field, DimensionVector2 value, UIState state)
    {
        if (!field.Approximately(value))
            SetValue(ref field, value, state);
    }
}

public class CustomPositionStateAddon : PositionStateAddon
{
    [Authored] private NComponent? target;

    public override NComponent? Target { get => target.OrNull(); set => SetTarget(ref target, value); }
}
