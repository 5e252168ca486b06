/*
 * Adds two bounds to a slider and draws three areas over its track: before, between and after the
 * bounds. ChangeSliderPosition limits the requested value before the base class handles it.
 * Creation, start, a change of orientation and SetBounds all end in LayoutAreas, which picks the
 * layout for the axis and gives each area its share of the length.
 */
namespace Gloamcraft.Framework;

/// <summary>A slider whose handle stays between two bounds. The allowed part of the track is highlighted.</summary>
public class BoundedSliderBar : NSliderBar
{
    public const string BoundsGroupName = "Bounds";

    [Authored] private NGroup? boundGroup;
    [Authored] private NComponent? leftArea;
    [Authored] private NComponent? centralArea;
    [Authored] private NComponent? rightArea;

    /// <summary>Positions of the handle from the start of the track, even when the bar is inverted.</summary>
    [Authored] private float leftBound = 0.3f;
    [Authored] private float rightBound = 0.7f;

    public float LeftBound => leftBound;
    public float RightBound => rightBound;

    /// <summary>Sets the bounds. Values outside the range from 0 to 1 are ignored.</summary>
    public void SetBounds(float left, float right)
    {
        // Written as a negated range so that NaN, which fails every comparison, is ignored too.
        // One bad value rejects both.
        if (left is not (>= 0f and <= 1f) || right is not (>= 0f and <= 1f))
            return;
        leftBound = left;
        // A right bound below the left one is raised to it: (0.6, 0.2) becomes 0.6 and 0.6, which
        // leaves the central area with no length.
        rightBound = MathF.Max(left, right);
        LayoutAreas();
    }

    /// <summary>
    /// With bounds 0.3 and 0.7, a value of 0.1 becomes 0.3, 0.9 becomes 0.7 and 0.5 stays.
    /// </summary>
    public override void ChangeSliderPosition(float value) =>
        base.ChangeSliderPosition(value < leftBound ? leftBound : MathF.Min(value, rightBound));

    protected override void CreateContent()
    {
        base.CreateContent();
        boundGroup = GuiUtil.InstantiateNComponent<NGroup>(this, BoundsGroupName);
        // LayoutAreas reads the type of the current layout, so the group needs one before the
        // first call. It is replaced there if the bar is horizontal.
        boundGroup.SetLayout<NVerticalLayout>();
        var place = boundGroup.AddSettings<NLayoutSettings>();
        // Four offsets of 0 stretch the group over the whole bar, so that relative shares of the
        // group are shares of the track.
        place.LeftOffset.SetAbsolute(0f);
        place.RightOffset.SetAbsolute(0f);
        place.TopOffset.SetAbsolute(0f);
        place.BottomOffset.SetAbsolute(0f);
        leftArea = CreateArea(boundGroup);
        centralArea = CreateArea(boundGroup);
        rightArea = CreateArea(boundGroup);
        LayoutAreas();
    }

    protected override void OnStart()
    {
        base.OnStart();
        LayoutAreas();
    }

    protected override void OnOrientationChanged()
    {
        base.OnOrientationChanged();
        LayoutAreas();
    }

    private static NComponent CreateArea(NGroup group)
    {
        var area = GuiUtil.InstantiateNComponentWithWidget<UISprite>(group, "Untitled");
        // SetShare sizes only areas that have these settings.
        area.AddSettings<NRelativeSettings>();
        return area;
    }

    private void LayoutAreas()
    {
        // The bounds or the orientation can be set before CreateContent has made the group. The
        // values are kept, and CreateContent lays the areas out later.
        if (!boundGroup.Alive())
            return;
        var isHorizontal = Orientation == BarOrientation.Horizontal;
        if (isHorizontal && boundGroup.Layout.LayoutType == LayoutTypes.Vertical)
            boundGroup.SetLayout<NHorizontalLayout>();
        else if (!isHorizontal && boundGroup.Layout.LayoutType == LayoutTypes.Horizontal)
            boundGroup.SetLayout<NVerticalLayout>();
        // The three shares add up to 1: bounds 0.3 and 0.7 give 0.3, 0.4 and 0.3. The resize comes
        // after all of them, so it never works with a mix of old and new shares.
        SetShare(leftArea, leftBound, isHorizontal);
        SetShare(centralArea, rightBound - leftBound, isHorizontal);
        SetShare(rightArea, 1f - rightBound, isHorizontal);
        boundGroup.ForceResize();
    }

    private static void SetShare(NComponent? area, float share, bool isHorizontal)
    {
        if (!area.Alive())
            return;
        // An area without length leaves the layout entirely, for example the left one when the
        // left bound is 0.
        area.VisibleAndIncludeInLayout = !MathUtil.Approximately(share, 0f);
        if (area.LayoutSettings is not NRelativeSettings settings)
            return;
        // The share applies along the axis of the bar; across it the area takes the full size.
        settings.Width.SetRelative(isHorizontal ? share : 1f);
        settings.Height.SetRelative(isHorizontal ? 1f : share);
    }
}
