/*
 * Provides the common pass of all layouts and the arithmetic for children's offsets. Resize hands
 * the group's content area to the subclass's SizeChanged and then places the background children
 * over the full group. ApplyOffsets starts from a default rectangle and replaces the parts that
 * the child's settings determine. Its result is relative to the given area, so the caller has to
 * add that area's own corner.
 */
namespace Gloamcraft.Framework;

public enum LayoutTypes
{
    NoLayout = 0,
    Absolute = 1,
    Horizontal = 2,
    Vertical = 3,
    FillAll = 4,
    Grid = 5,
    AspectRatio = 6,
    IsometricGrid = 7,
}

/// <summary>Calculates the bounds of a child before its offsets are applied.</summary>
public delegate Rect DefaultBoundsCalculator(float availableWidth, float availableHeight, NComponent component);

/// <summary>
/// Places the children of the group on the same scene object. It runs immediately whenever the group is resized, and keeps no
/// state between runs.
/// </summary>
public abstract class NLayout : SceneBehaviourProxy
{
    /// <summary>
    /// Linear layouts multiply the free space by this number and halve it, so 0, 1 and 2 must stay
    /// start, centre and end. The same holds for HorizontalAlignType.
    /// </summary>
    public enum VerticalAlignType
    {
        Top = 0,
        Center = 1,
        Bottom = 2,
    }

    public enum HorizontalAlignType
    {
        Left = 0,
        Center = 1,
        Right = 2,
    }

    protected static readonly NLogger Logger = new("NComponent.Layouts");

    public static readonly DefaultBoundsCalculator FillAvailableSpace = (width, height, _) => new Rect(0f, 0f, width, height);

    /// <summary>
    /// A child larger than the area gets a negative position and sticks out evenly: a width of 140
    /// in 100 begins at -20.
    /// </summary>
    public static readonly DefaultBoundsCalculator CenterWhileKeepingSize = (width, height, component) =>
        new Rect((width - component.Width) / 2f, (height - component.Height) / 2f, component.Width, component.Height);

    /// <summary>Returns whether a layout places the child.</summary>
    public static readonly Predicate<NComponent> ShouldLayoutComponent =
        component => component.Alive() && !ShouldLayoutLikeBackground(component) && component.IncludeInLayout;

    private NGroup? group;

    /// <summary>
    /// The group is looked up again only when the cached one is missing or no longer alive.
    /// </summary>
    public NGroup? Group => group.Alive() ? group : group = GetComponent<NGroup>();

    /// <summary>
    /// This throws if there is no group. Resize checks for one first, and code that calls
    /// SizeChanged directly has to make sure of it.
    /// </summary>
    protected NTransform NTransform => Group!.NTransform;

    public abstract LayoutTypes LayoutType { get; }

    public virtual void Resize()
    {
        if (Group is not { } laidOut)
            return;
        SizeChanged(laidOut.ContentPaddingLeft, laidOut.ContentPaddingTop, laidOut.ContentWidth, laidOut.ContentHeight);
        var children = laidOut.NTransform;
        for (int i = 0, count = children.Count; i < count && i < children.Count; i++)
        {
            // These are exactly the children that ShouldLayoutComponent rejects as background, so
            // no child is placed twice. They get the size with padding, and IncludeInLayout isn't
            // checked for them.
            if (children[i] is var child && child.Alive() && ShouldLayoutLikeBackground(child))
                Place(child, ApplyOffsets(laidOut.Width, laidOut.Height, child, FillAvailableSpace));
        }
    }

    public abstract void SizeChanged(float contentLeft, float contentTop, float contentWidth, float contentHeight);

    /// <summary>Returns whether the child covers the whole group including its padding.</summary>
    public static bool ShouldLayoutLikeBackground(NComponent component) =>
        component.LayoutSettings is { ShouldLayoutLikeBackground: true };

    /// <summary>Returns the child's bounds, measured from the top left corner of the available area.</summary>
    public static Rect ApplyOffsets(
        float availableWidth, float availableHeight, NComponent component, DefaultBoundsCalculator defaultBoundsCalculator)
    {
        var bounds = defaultBoundsCalculator(availableWidth, availableHeight, component);
        if (component.LayoutSettings is not { AnyOffsetSet: true } settings)
            return bounds;
        // The position is calculated with the default size, even if two offsets determine another size.
        return new Rect(
            CalculateX(settings, availableWidth, bounds),
            CalculateY(settings, availableHeight, bounds),
            CalculateWidth(settings, availableWidth, bounds),
            CalculateHeight(settings, availableHeight, bounds));
    }

    /// <summary>
    /// The centre offset wins over the left one, and the left one over the right one. For a default
    /// width of 100 in 400, a relative centre offset of 0.1 gives 150 + 40 = 190.
    /// </summary>
    public static float CalculateX(NLayoutSettings settings, float availableWidth, Rect bounds)
    {
        if (settings.CenterHorizontalOffset.IsInitialized)
        {
            return (availableWidth - bounds.width) / 2f
                + CalculateEffectiveSizeInsideParent(settings.CenterHorizontalOffset, availableWidth);
        }

        if (settings.LeftOffset.IsInitialized)
            return CalculateEffectiveSizeInsideParent(settings.LeftOffset, availableWidth);
        // A right offset alone moves the child without shrinking it. With 400 available and an
        // offset of 20, a width of 100 gives x = 280, while a child that fills the area gets x =
        // -20.
        return settings.RightOffset.IsInitialized
            ? availableWidth - CalculateEffectiveSizeInsideParent(settings.RightOffset, availableWidth) - bounds.width
            : bounds.x;
    }

    /// <summary>
    /// The vertical rules mirror those of CalculateX, with the top in the role of the left.
    /// </summary>
    public static float CalculateY(NLayoutSettings settings, float availableHeight, Rect bounds)
    {
        if (settings.CenterVerticalOffset.IsInitialized)
        {
            return (availableHeight - bounds.height) / 2f
                + CalculateEffectiveSizeInsideParent(settings.CenterVerticalOffset, availableHeight);
        }

        if (settings.TopOffset.IsInitialized)
            return CalculateEffectiveSizeInsideParent(settings.TopOffset, availableHeight);
        return settings.BottomOffset.IsInitialized
            ? availableHeight - CalculateEffectiveSizeInsideParent(settings.BottomOffset, availableHeight) - bounds.height
            : bounds.y;
    }

    /// <summary>
    /// Only both side offsets together change the width: 20 and 30 in 400 leave 350. A single one
    /// keeps the default.
    /// </summary>
    public static float CalculateWidth(NLayoutSettings settings, float availableWidth, Rect bounds) =>
        settings.LeftAndRightOffsetSet
            ? availableWidth - CalculateEffectiveSizeInsideParent(settings.LeftOffset, availableWidth)
                - CalculateEffectiveSizeInsideParent(settings.RightOffset, availableWidth)
            : bounds.width;

    public static float CalculateHeight(NLayoutSettings settings, float availableHeight, Rect bounds) =>
        settings.TopAndBottomOffsetSet
            ? availableHeight - CalculateEffectiveSizeInsideParent(settings.TopOffset, availableHeight)
                - CalculateEffectiveSizeInsideParent(settings.BottomOffset, availableHeight)
            : bounds.height;

    /// <summary>
    /// A relative value is a fraction of the parent's size, so 0.25 of 400 is 100.
    /// </summary>
    public static float CalculateEffectiveSizeInsideParent(NLayoutSize layoutSize, float availableSize) =>
        layoutSize.IsRelative ? layoutSize.Value * availableSize : layoutSize.Value;

    protected static void Place(NComponent child, Rect bounds, float offsetX = 0f, float offsetY = 0f)
    {
        // The child still has its old size at this point, so the new one is passed along with the
        // position.
        child.MoveToAsAtFullSize(bounds.x + offsetX, bounds.y + offsetY, bounds.width, bounds.height);
        child.Resize(bounds.width, bounds.height);
    }
}

public static class LayoutExtensions
{
    /// <summary>Returns whether layouts of this type determine the size of each child.</summary>
    public static bool IsChildSizeDefinedByLayout(this LayoutTypes layoutType) =>
        layoutType is LayoutTypes.FillAll or LayoutTypes.Grid or LayoutTypes.AspectRatio or LayoutTypes.IsometricGrid;
}
