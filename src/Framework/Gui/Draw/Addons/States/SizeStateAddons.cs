/*
 * Resizes a component to the size that belongs to its UI state, and optionally lets the parent
 * adapt after each step. Changes start from the last size set by the addon, which it tracks
 * itself. The derived class differs only in its target, which can be assigned.
 */
using UIState = Gloamcraft.Framework.NComponent.UIState;

namespace Gloamcraft.Framework;

/// <summary>Sets a size for each state.</summary>
public class SizeStateAddon : AbstractAnimatedStateAddon<NComponent>
{
    [Authored] private DimensionVector2 normalSize = Pixels(50f);
    [Authored] private DimensionVector2 overSize = Pixels(60f);
    [Authored] private DimensionVector2 downSize = Pixels(40f);
    [Authored] private DimensionVector2 disabledSize = Pixels(50f);
    [Authored] private DimensionVector2 draggedSize = Pixels(55f);
    [Authored] private DimensionVector2 draggedOverSize = Pixels(1f);
    [Authored] private bool resizeParentAfterSizeChanged = true;
    /// <summary>
    /// Isn't read from the component. The first animated change therefore starts at 1 by 1.
    /// </summary>
    private Vector2 currentSize = Vector2.One;

    public DimensionVector2 NormalSize { get => normalSize; set => SetSize(ref normalSize, value); }
    public DimensionVector2 OverSize { get => overSize; set => SetSize(ref overSize, value); }
    public DimensionVector2 DownSize { get => downSize; set => SetSize(ref downSize, value); }
    public DimensionVector2 DisabledSize { get => disabledSize; set => SetSize(ref disabledSize, value); }
    public DimensionVector2 DraggedSize { get => draggedSize; set => SetSize(ref draggedSize, value); }
    public DimensionVector2 DraggedOverSize { get => draggedOverSize; set => SetSize(ref draggedOverSize, value); }
    public bool ResizeParentAfterSizeChanged { get => resizeParentAfterSizeChanged; set => resizeParentAfterSizeChanged = value; }

    public override NComponent? Target
    {
        get => MyComponentExists ? MyComponent : null;
        set => throw new InvalidOperationException("Cannot set target explicitly on SizeStateAddon");
    }

    public override void UpdateState(UIState state)
    {
        if (Target is not { } target)
            return;
        var start = currentSize;
        // Converted once per change, so the end size stays fixed during the animation.
        Vector2 end = Pick(state, normalSize, overSize, downSize, disabledSize, draggedSize, draggedOverSize);
        Change(progress =>
        {
            // Stored at each step, so a change that interrupts the way from 50 to 60 at progress
            // 0.5 goes on from 55.
            currentSize = start + (end - start) * progress;
            target.Resize(currentSize.x, currentSize.y);
            if (resizeParentAfterSizeChanged)
                target.Parent?.ForceResize();
        });
    }

    private static DimensionVector2 Pixels(float side) => new(side, side);

    /// <summary>
    /// Unlike SetValue, this applies the current state again whichever state's size was changed.
    /// </summary>
    private void SetSize(ref DimensionVector2 field, DimensionVector2 value)
    {
        if (field.Approximately(value))
            return;
        field = value;
        // Before the component exists the size is only stored, since ShowCurrentState reads the
        // component's state.
        if (MyComponentExists)
            ShowCurrentState();
    }
}

public class CustomSizeStateAddon : SizeStateAddon
{
    [Authored] private NComponent? target;

    public override NComponent? Target { get => target.OrNull(); set => SetTarget(ref target, value); }
}
