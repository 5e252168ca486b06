/*
 * Gives each laid out child a box of its own, so children may overlap and don't affect each
 * other's place. SizeChanged applies the child's offsets to the content area, ApplyAspectRatio
 * then chooses a box from the ratio, limits and pivot, and the inherited Place moves and resizes
 * the child. The values come from the settings on the child, whose ratio setter keeps the divisor
 * above zero.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Fits each child into the content area with a fixed aspect ratio. A child without such settings keeps its size and is centred.
/// </summary>
public class NAspectRatioLayout : NLayout
{
    public override LayoutTypes LayoutType => LayoutTypes.AspectRatio;

    public override void SizeChanged(float contentLeft, float contentTop, float contentWidth, float contentHeight)
    {
        var children = NTransform;
        // The count is read once, so children appended during the pass aren't visited, and the
        // second check keeps the index valid if some are removed.
        for (int i = 0, count = children.Count; i < count && i < children.Count; i++)
        {
            var child = children[i];
            if (!ShouldLayoutComponent(child))
                continue;
            if (child.LayoutSettings is not NAspectRatioLayoutSettings settings)
            {
                Place(child, ApplyOffsets(contentWidth, contentHeight, child, CenterWhileKeepingSize), contentLeft, contentTop);
                continue;
            }
            var area = ApplyOffsets(contentWidth, contentHeight, child, FillAvailableSpace);
            // The box is measured from the corner of the area that the offsets left, so that
            // corner is added again below.
            var box = ApplyAspectRatio(settings, area.width, area.height);
            Place(child, box, area.x + contentLeft, area.y + contentTop);
        }
    }

    /// <summary>Returns the child's bounds within the available area.</summary>
    public static Rect ApplyAspectRatio(NAspectRatioLayoutSettings settings, float availableWidth, float availableHeight)
    {
        var ratio = settings.AspectRatioValue;
        var width = availableWidth;
        switch (settings.RatioType)
        {
            case NAspectRatioLayoutSettings.AspectRatioType.Fit:
                // An area of 200 by 100 with a ratio of 1 gives 100 by 100, so nothing sticks out.
                width = MathF.Min(availableWidth, ratio * availableHeight);
                break;
            case NAspectRatioLayoutSettings.AspectRatioType.Fill:
                // The same area gives 200 by 200. With a vertical pivot of 0.5 the top is at (100
                // - 200) * 0.5 = -50, so the child sticks out equally above and below.
                width = MathF.Max(availableWidth, ratio * availableHeight);
                break;
            case NAspectRatioLayoutSettings.AspectRatioType.FullScreenPopupOnly:
                return CoverScreen(availableWidth, availableHeight);
        }
        var size = new Vector2(width, width / ratio);
        if (settings.MaxWidth > 0f || settings.MaxHeight > 0f)
            size = FitIntoMaxValues(settings, size.x, size.y);
        // Minimums come after maximums and win over them. Each changes one axis only, which can
        // break the ratio: 100 by 100 with a minimum width of 150 becomes 150 by 100 if that much
        // is available.
        if (size.x < settings.MinWidth)
            size.x = MathF.Min(availableWidth, settings.MinWidth);
        if (size.y < settings.MinHeight)
            size.y = MathF.Min(availableHeight, settings.MinHeight);
        var place = settings.Pivot.ToVector2();
        return new Rect((availableWidth - size.x) * place.x, (availableHeight - size.y) * place.y, size.x, size.y);
    }

    public static Vector2 FitIntoMaxValues(NAspectRatioLayoutSettings settings, float width, float height)
    {
        var ratio = settings.AspectRatioValue;
        if (settings.MaxWidth > 0f)
            width = MathF.Min(settings.MaxWidth, width);
        if (settings.MaxHeight > 0f)
            height = MathF.Min(settings.MaxHeight, height);
        // The stricter limit decides, and the ratio is restored. With a ratio of 2, a size of 200
        // by 100 and a maximum height of 50, the width becomes min(200, 50 * 2) = 100 and the
        // height 50.
        width = MathF.Min(width, height * ratio);
        return new Vector2(width, width / ratio);
    }

    /// <summary>Popups are placed inside the screen's margins. This area includes the margins.</summary>
    private static Rect CoverScreen(float availableWidth, float availableHeight)
    {
        var margins = PopupSettings.Instance;
        float left = margins.ScreenMarginLeft, top = margins.ScreenMarginTop;
        // The position is negative because it is measured from the available area. With 300
        // available and margins of 10 and 20, x is -10 and the width is 330. Ratio, limits and
        // pivot have no influence.
        return new Rect(
            -left, -top, availableWidth + left + margins.ScreenMarginRight, availableHeight + top + margins.ScreenMarginBottom);
    }
}

/// <summary>The aspect ratio, limits and alignment of a child.</summary>
public class NAspectRatioLayoutSettings : NLayoutSettings
{
    public enum AspectRatioType
    {
        Fit = 0,
        Fill = 1,
        FullScreenPopupOnly = 2,
    }

    public const float MinAspectRatio = 0.001f;
    public const float MaxAspectRatio = 1000f;

    [Authored] private AspectRatioType aspectRatioType;
    // The base class has another aspect ratio, which other layouts use.
    [Authored] private float aspectRatioValue = 1f;
    [Authored] private Dimension maxWidth;
    [Authored] private Dimension maxHeight;
    [Authored] private Dimension minWidth;
    [Authored] private Dimension minHeight;
    [Authored] private Pivot pivot = Pivot.Center;

    public AspectRatioType RatioType { get => aspectRatioType; set => aspectRatioType = value; }

    /// <summary>The width divided by the height.</summary>
    public float AspectRatioValue
    {
        get => aspectRatioValue;
        set => aspectRatioValue = Scalar.Clamp(value, MinAspectRatio, MaxAspectRatio);
    }

    /// <summary>In actual pixels, like all limits. 0 means that there is no limit.</summary>
    public float MaxWidth { get => maxWidth.ActualValue; set => maxWidth.ActualValue = MathF.Max(0f, value); }
    public float MaxHeight { get => maxHeight.ActualValue; set => maxHeight.ActualValue = MathF.Max(0f, value); }
    public float MinWidth { get => minWidth.ActualValue; set => minWidth.ActualValue = MathF.Max(0f, value); }
    public float MinHeight { get => minHeight.ActualValue; set => minHeight.ActualValue = MathF.Max(0f, value); }
    public Pivot Pivot { get => pivot; set => pivot = value; }
}
