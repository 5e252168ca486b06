/*
 * Holds the layouts that treat each child independently of its siblings. NNoLayout leaves children
 * untouched and lives on one shared scene object. The other two walk through the children in
 * SizeChanged, skip those that ShouldLayoutComponent rejects, let ApplyOffsets compute a rectangle
 * within the content size, and pass it to Place with the content origin. They differ in the
 * fallback they give to ApplyOffsets, in the aspect ratio correction of NAbsoluteLayout and in the
 * size ratios of NFillAllLayout.
 */
namespace Gloamcraft.Framework;

/// <summary>A layout that does nothing. All groups without a layout share one instance.</summary>
public sealed class NNoLayout : NLayout
{
    public const string NoLayoutName = "NoLayoutObject";

    private static NNoLayout? instance;

    public static NNoLayout Instance
    {
        get
        {
            // The static field can outlast the scene object, so a destroyed instance has to be
            // replaced.
            if (instance.Alive())
                return instance;
            // The holder is looked up by name first, so an existing one is reused instead of
            // duplicated. The components below are likewise added only if absent.
            var holder = Find("/" + NoLayoutName) ?? new SceneObject(NoLayoutName);
            instance = holder.GetComponent<NNoLayout>() ?? holder.AddComponent<NNoLayout>();
            if (holder.GetComponent<DontDestroyerOnLoad>() == null)
                holder.AddComponent<DontDestroyerOnLoad>();
            return instance;
        }
    }

    public override LayoutTypes LayoutType => LayoutTypes.NoLayout;

    public override void Resize()
    {
    }

    public override void SizeChanged(float contentLeft, float contentTop, float contentWidth, float contentHeight)
    {
    }
}

/// <summary>Places each child by its offsets. A child without offsets is centred and keeps its size.</summary>
public class NAbsoluteLayout : NLayout
{
    public override LayoutTypes LayoutType => LayoutTypes.Absolute;

    public override void SizeChanged(float contentLeft, float contentTop, float contentWidth, float contentHeight)
    {
        var children = NTransform;
        // The count is taken once, so children added during the loop are not visited. The second
        // check keeps the index valid if children are removed meanwhile.
        for (int i = 0, count = children.Count; i < count && i < children.Count; i++)
        {
            if (children[i] is not { } child || !ShouldLayoutComponent(child))
                continue;
            var bounds = ApplyOffsets(contentWidth, contentHeight, child, CenterWhileKeepingSize);
            Place(child, ChangeRealBoundsWithAspectRatio(child, bounds), contentLeft, contentTop);
        }
    }

    private static Rect ChangeRealBoundsWithAspectRatio(NComponent child, Rect bounds)
    {
        if (!AutofitUtil.LayoutShouldUseAspectRatio(child))
            return bounds;
        var settings = child.LayoutSettings!;
        AutofitUtil.LayoutAllowsChangingAspectRatio(child, out _, out var heightIsFree);
        if (heightIsFree)
        {
            // With a ratio of 2, bounds of 200 by 150 need a height of 100, so 50 is missing. A
            // centred child moves by 25 and shrinks to 100. For 200 by 80 the value is -20, and
            // the child grows instead.
            var missing = bounds.height - bounds.width / settings.AspectRatio;
            bounds.y += missing * Anchor(settings.TopOffset, settings.BottomOffset);
            bounds.height -= missing;
        }
        else
        {
            var missing = bounds.width - bounds.height * settings.AspectRatio;
            bounds.x += missing * Anchor(settings.LeftOffset, settings.RightOffset);
            bounds.width -= missing;
        }

        return bounds;
    }

    /// <summary>
    /// The share of the surplus by which the origin moves. With 1 the far edge stays fixed, with 0
    /// the near edge, and with 0.5 the centre. If both offsets are set, the far one wins.
    /// </summary>
    private static float Anchor(NLayoutSize near, NLayoutSize far) => far.IsInitialized ? 1f : near.IsInitialized ? 0f : 0.5f;
}

/// <summary>Resizes each child to the content area, or to a fraction of it. The children overlap.</summary>
public class NFillAllLayout : NLayout
{
    public override LayoutTypes LayoutType => LayoutTypes.FillAll;

    public override void SizeChanged(float contentLeft, float contentTop, float contentWidth, float contentHeight)
    {
        var children = NTransform;
        for (int i = 0, count = children.Count; i < count && i < children.Count; i++)
        {
            if (children[i] is not { } child || !ShouldLayoutComponent(child))
                continue;
            // Without settings of this type the ratios count as 1. A WidthRatio of 0.5 in a
            // content width of 400 offers the child 200 before its offsets apply.
            var settings = child.LayoutSettings as NFillAllLayoutSettings;
            var bounds = ApplyOffsets(
                (settings?.WidthRatio ?? 1f) * contentWidth, (settings?.HeightRatio ?? 1f) * contentHeight, child,
                FillAvailableSpace);
            Place(child, bounds, contentLeft, contentTop);
        }
    }
}
