/*
 * Shifts, pads or enlarges a component by the screen insets that DisplayChangeMonitor reports.
 * EngineAwake starts the work only on a device with a safe area, and UpdateLayout then passes each
 * side with its configured type to Adjust. Adjust gets the scaled inset from CalculateValue and
 * hands it to the method for that type. Offsets, paddings and sizes are increased from their
 * current values, so the result depends on what the component had before.
 */
namespace Gloamcraft.Framework;

/// <summary>Moves its component away from parts of the screen that are covered. It does so once, when it is created.</summary>
public class SafeAreaAdjusterAddon : Addon<NComponent>
{
    public enum AdjustmentType
    {
        None = 0,
        LayoutOffset = 1,
        ContentPadding = 2,
        Expand = 3,
    }

    public enum AdjustmentSide
    {
        Left = 0,
        Bottom = 1,
        Right = 2,
        Top = 3,
    }

    private static readonly NLogger Logger = new("SafeAreaAdjustAddon");

    [Authored] private AdjustmentType leftAdjustmentType = AdjustmentType.LayoutOffset;
    /// <summary>
    /// Scales the inset of this side. With 0 the side stays as it is, and a negative value moves it
    /// the other way.
    /// </summary>
    [Authored] private float leftOffsetMultiplier = 1f;
    [Authored] private AdjustmentType rightAdjustmentType = AdjustmentType.LayoutOffset;
    [Authored] private float rightOffsetMultiplier = 1f;
    /// <summary>
    /// Without an initializer this is None, so the top is left alone unless it is configured,
    /// unlike the other sides.
    /// </summary>
    [Authored] private AdjustmentType topAdjustmentType;
    [Authored] private float topOffsetMultiplier = 1f;
    [Authored] private AdjustmentType bottomAdjustmentType = AdjustmentType.LayoutOffset;
    [Authored] private float bottomOffsetMultiplier = 1f;

    /// <summary>Applies the insets. A second call would add them again.</summary>
    public void UpdateLayout()
    {
        Adjust(leftAdjustmentType, MyComponent, AdjustmentSide.Left);
        Adjust(rightAdjustmentType, MyComponent, AdjustmentSide.Right);
        Adjust(topAdjustmentType, MyComponent, AdjustmentSide.Top);
        Adjust(bottomAdjustmentType, MyComponent, AdjustmentSide.Bottom);
    }

    public void Adjust(AdjustmentType type, NComponent component, AdjustmentSide side)
    {
        var value = CalculateValue(side);
        // None matches no branch and changes nothing. ContentPadding needs an NGroup; for another
        // component it only logs an error.
        if (type == AdjustmentType.LayoutOffset)
            SetLayoutOffset(component, side, value);
        else if (type == AdjustmentType.Expand)
            Expand(component, side, value);
        else if (type == AdjustmentType.ContentPadding && component is NGroup group)
            SetContentPadding(group, side, value);
        else if (type == AdjustmentType.ContentPadding)
            Logger.FatalError("Trying to set content padding to NComponent.", component);
    }

    /// <summary>
    /// An inset of 40 with a multiplier of 0.5 gives 20. An undefined side gives 0, which leaves
    /// offsets, paddings and sizes unchanged.
    /// </summary>
    public float CalculateValue(AdjustmentSide side) => side switch
    {
        AdjustmentSide.Left => DisplayChangeMonitor.SafeAreaLeft * leftOffsetMultiplier,
        AdjustmentSide.Bottom => DisplayChangeMonitor.SafeAreaBottom * bottomOffsetMultiplier,
        AdjustmentSide.Right => DisplayChangeMonitor.SafeAreaRight * rightOffsetMultiplier,
        AdjustmentSide.Top => DisplayChangeMonitor.SafeAreaTop * topOffsetMultiplier,
        _ => 0f,
    };

    public void SetLayoutOffset(NComponent? component, AdjustmentSide side, float value)
    {
        // A component that is missing or has no layout settings is skipped silently.
        if (component.OrNull()?.LayoutSettings is not { } settings)
            return;
        // The reference points at the field inside the settings. Without it, the new value could
        // end up in a local copy.
        ref var offset = ref OffsetOf(settings, side);
        // An offset of 10 and an inset of 44 become an absolute offset of 54.
        offset.SetAbsolute(offset.Value + value);
    }

    public void SetContentPadding(NGroup group, AdjustmentSide side, float value)
    {
        // A list gets the inset twice: as a content offset, which replaces the old one, and as
        // padding below, which is added to the old one.
        if (group is NScrollableList list)
            SetContentOffset(list, side, new Dimension(value));
        switch (side)
        {
            case AdjustmentSide.Left:
                group.ContentPaddingLeft += value;
                break;
            case AdjustmentSide.Right:
                group.ContentPaddingRight += value;
                break;
            case AdjustmentSide.Top:
                group.ContentPaddingTop += value;
                break;
            case AdjustmentSide.Bottom:
                group.ContentPaddingBottom += value;
                break;
        }
    }

    public void Expand(NComponent component, AdjustmentSide side, float value)
    {
        // With a scale of 2, an inset of 20 enlarges the component by 40. Left and right both go
        // into the width, so their insets add up; top and bottom do the same with the height.
        value *= Dimension.ScaledPixelScale;
        if (side is AdjustmentSide.Left or AdjustmentSide.Right)
            component.Width += value;
        else
            component.Height += value;
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        if (DisplayChangeMonitor.DeviceHasSafeArea)
            UpdateLayout();
    }

    /// <summary>
    /// Returns the field by reference so that the caller can change it in place. Bottom shares the
    /// default branch with undefined values.
    /// </summary>
    private static ref NLayoutSize OffsetOf(NLayoutSettings settings, AdjustmentSide side)
    {
        switch (side)
        {
            case AdjustmentSide.Left:
                return ref settings.LeftOffset;
            case AdjustmentSide.Right:
                return ref settings.RightOffset;
            case AdjustmentSide.Top:
                return ref settings.TopOffset;
            default:
                return ref settings.BottomOffset;
        }
    }

    private static void SetContentOffset(NScrollableList list, AdjustmentSide side, Dimension value)
    {
        // Only the two ends of the scrolling axis have a content offset. In a vertical list, Top
        // sets the leading and Bottom the tailing one, while Left and Right do nothing here.
        if (side == (list.IsHorizontal ? AdjustmentSide.Left : AdjustmentSide.Top))
            list.LeadingContentOffset = value;
        else if (side == (list.IsHorizontal ? AdjustmentSide.Right : AdjustmentSide.Bottom))
            list.TailingContentOffset = value;
    }
}
