/*
 * Holds the values that a layout reads from a child when it places it. NLayout.ApplyOffsets uses
 * the offsets for every kind of settings, while the subclasses add sizes or ratios for particular
 * layouts. Whether an offset or size counts is decided by its IsInitialized flag and not by
 * comparing its value. Changing a field here doesn't start a new layout pass.
 */
namespace Gloamcraft.Framework;

/// <summary>Tells the parent's layout how to place the component on the same object.</summary>
public class NLayoutSettings : SceneBehaviourProxy
{
    protected static readonly NLogger Logger = new("NLayoutSettings");

    [Authored] public NLayoutSize TopOffset;
    [Authored] public NLayoutSize BottomOffset;
    [Authored] public NLayoutSize LeftOffset;
    [Authored] public NLayoutSize RightOffset;

    /// <summary>An offset from the centre.</summary>
    [Authored] public NLayoutSize CenterHorizontalOffset;
    [Authored] public NLayoutSize CenterVerticalOffset;

    /// <summary>The width divided by the height. Values below 0.0001 mean that there is no aspect ratio.</summary>
    [Authored] public float AspectRatio;
    [Authored] private bool shouldLayoutLikeBackground;

    public bool ShouldLayoutLikeBackground
    {
        get => shouldLayoutLikeBackground;
        set => shouldLayoutLikeBackground = value;
    }

    /// <summary>
    /// If this is false, ApplyOffsets returns the default bounds unchanged.
    /// </summary>
    public bool AnyOffsetSet => AnyHorizontalOffsetSet || AnyVerticalOffsetSet;
    public bool LeftAndRightOffsetSet => LeftOffset.IsInitialized && RightOffset.IsInitialized;
    public bool TopAndBottomOffsetSet => TopOffset.IsInitialized && BottomOffset.IsInitialized;
    public bool LeftOrRightOffsetSet => LeftOffset.IsInitialized || RightOffset.IsInitialized;
    public bool TopOrBottomOffsetSet => TopOffset.IsInitialized || BottomOffset.IsInitialized;
    public bool AnyHorizontalOffsetSet => LeftOrRightOffsetSet || CenterHorizontalOffset.IsInitialized;
    /// <summary>
    /// In this case the centre offset determines the position, and the other two only the width.
    /// </summary>
    public bool AllHorizontalOffsetsSet => LeftAndRightOffsetSet && CenterHorizontalOffset.IsInitialized;
    public bool AnyVerticalOffsetSet => TopOrBottomOffsetSet || CenterVerticalOffset.IsInitialized;
    public bool AllVerticalOffsetsSet => TopAndBottomOffsetSet && CenterVerticalOffset.IsInitialized;

    internal bool HasAspectRatio => AspectRatio >= 0.0001f;

    /// <summary>Rotates the offsets. Bars and lists use it when their orientation changes.</summary>
    public void RotateClockwise() =>
        (TopOffset, LeftOffset, BottomOffset, RightOffset) = (LeftOffset, BottomOffset, RightOffset, TopOffset);

    /// <summary>
    /// This undoes RotateClockwise, which moves a left offset to the top. The tuple reads all four
    /// values before it writes any. Centre offsets stay as they are, and a relative offset then
    /// refers to the other dimension of the parent.
    /// </summary>
    public void RotateCounterClockwise() =>
        (TopOffset, LeftOffset, BottomOffset, RightOffset) = (RightOffset, TopOffset, LeftOffset, BottomOffset);
}

/// <summary>
/// LayoutSettingsUtil selects the plain base class for absolute layouts, not this type.
/// </summary>
public class NAbsoluteLayoutSettings : NLayoutSettings
{
}

/// <summary>The sizes of a child in a linear layout.</summary>
public class NRelativeSettings : NLayoutSettings
{
    /// <summary>
    /// Along the main axis, relative values share the remaining space: 1 and 2 with 300 left give
    /// 100 and 200. On the other axis they are fractions of the available size.
    /// </summary>
    [Authored] public NLayoutSize Width;
    [Authored] public NLayoutSize Height;

    public bool UseWidthFromLayout => Width.IsInitialized;
    public bool UseHeightFromLayout => Height.IsInitialized;
}

public class NFillAllLayoutSettings : NLayoutSettings
{
    [Authored] private float widthRatio = 1f;
    [Authored] private float heightRatio = 1f;

    public float WidthRatio
    {
        get => widthRatio;
        set => widthRatio = value;
    }

    public float HeightRatio
    {
        get => heightRatio;
        set => heightRatio = value;
    }
}
