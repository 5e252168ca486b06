namespace Gloamcraft.Framework;

/// <summary>
/// Places children in a row or column with a fixed gap. Along that axis, a child has its own size, an absolute size or a share of
/// the remaining space. On the other axis it has its own size or a fraction of the available one. Sizes aren't rounded, and
/// children are neither wrapped nor clipped.
/// </summary>
public abstract class NLinearLayout : NLayout
{
    /// <summary>Says what determines the size on the other axis.</summary>
    private protected enum CrossSource
    {
        ParentAndChildren = 0,
        Children = 1,
        Parent = 2,
    }

    [Authored] private protected HorizontalAlignType horizontalAlign;
    [Authored] private bool reverseSort;

    public HorizontalAlignType HorizontalAlignOfChildren { get => horizontalAlign; set => horizontalAlign = value; }

    /// <summary>Whether the children are placed in reverse order.</summary>
    public bool ReverseSort { get => reverseSort; set => reverseSort = value; }

    private protected abstract bool IsHorizontal { get; }
    private protected abstract float Gap { get; }

    /// <summary>
    /// 0 means start, 1 centre and 2 end. This value aligns the row, and the next one aligns each child on the other axis.
    /// </summary>
    private protected abstract int RowAlign { get; }
    private protected abstract int ChildAlign { get; }
    private protected abstract CrossSource Strategy { get; }

    public override void SizeChanged(float contentLeft, float contentTop, float contentWidth, float contentHeight)
    {
        var children = TemporaryLists.Fetch<NComponent>();
        var points = TemporaryLists.Fetch<Vector2>();
        foreach (var child in NTransform.Where(ShouldLayoutComponent, reverseSort))
            children.Add(child);
        var (start, length) = IsHorizontal ? (contentLeft, contentWidth) : (contentTop, contentHeight);
        var (crossStart, crossLength) = IsHorizontal ? (contentTop, contentHeight) : (contentLeft, contentWidth);

        // All children are resized before any of them is moved.
        var end = ResizeChildren(children, points, start, length, CrossSize(children, crossLength));
        var shift = (start + length - (end - Gap)) * RowAlign / 2f;
        for (var i = 0; i < children.Count; i++)
        {
            var point = points[i] + new Vector2(shift, crossStart);
            var (x, y) = IsHorizontal ? (point.x, point.y) : (point.y, point.x);
            children[i].MoveToAsAtFullSize(x, y, children[i].Width, children[i].Height);
        }

        TemporaryLists.Release(points);
        TemporaryLists.Release(children);
    }

    /// <summary>
    /// Resizes the children and stores their positions. Returns the position at which the next child would begin.
    /// </summary>
    private float ResizeChildren(List<NComponent> children, List<Vector2> points, float cursor, float length, float crossSize)
    {
        var share = ShareMultiplier(children, length, crossSize);
        foreach (var child in children)
        {
            var settings = child.LayoutSettings as NRelativeSettings;
            var along = SlotAlong(child, settings, share, crossSize);
            var across = SlotAcross(child, settings, share, crossSize);
            var next = cursor + along + Gap;
            var bounds = IsHorizontal
                ? ApplyOffsets(along, across, child, FillAvailableSpace)
                : ApplyOffsets(across, along, child, FillAvailableSpace);
            var aligned = (crossSize - across) * ChildAlign / 2f;
            points.Add(IsHorizontal
                ? new Vector2(cursor + bounds.x, aligned + bounds.y)
                : new Vector2(cursor + bounds.y, aligned + bounds.x));
            child.Resize(bounds.width, bounds.height);
            cursor = next;
        }

        return cursor;
    }

    private float CrossSize(List<NComponent> children, float contentSize)
    {
        var size = Strategy == CrossSource.Children ? 0f : MathF.Max(0f, contentSize);
        if (Strategy != CrossSource.Parent)
        {
            foreach (var child in children)
            {
                var own = child.LayoutSettings is NRelativeSettings settings ? Across(settings) : default;
                // Relative sizes are calculated from the result, so they are ignored here.
                if (!own.IsRelative)
                    size = MathF.Max(size, own.IsAbsolute ? own.Value : Across(child));
            }
        }

        return Scalar.Approximately(size, 0f) ? contentSize : size;
    }

    /// <summary>Returns the length that a relative size of 1 stands for.</summary>
    private float ShareMultiplier(List<NComponent> children, float length, float crossSize)
    {
        var taken = 0f;
        var shares = 0f;
        foreach (var child in children)
        {
            var settings = child.LayoutSettings as NRelativeSettings;
            if (settings != null && Along(settings).IsRelative)
                shares += Along(settings).Value;
            else
                taken += SlotAlong(child, settings, 0f, crossSize);
        }

        return Scalar.Approximately(shares, 0f) ? 0f : MathF.Max(0f, (length - taken - (children.Count - 1) * Gap) / shares);
    }

    private float SlotAlong(NComponent child, NRelativeSettings? settings, float share, float crossSize)
    {
        if (settings != null && Along(settings).IsInitialized)
            return LayoutAlong(settings, share);
        if (settings == null || !Across(settings).IsInitialized || !AutofitUtil.LayoutShouldUseAspectRatio(child))
            return Along(child);
        var across = LayoutAcross(settings, crossSize);
        return IsHorizontal ? across * settings.AspectRatio : across / settings.AspectRatio;
    }

    private float SlotAcross(NComponent child, NRelativeSettings? settings, float share, float crossSize)
    {
        if (settings != null && Across(settings).IsInitialized)
            return LayoutAcross(settings, crossSize);
        if (settings == null || !Along(settings).IsInitialized || !AutofitUtil.LayoutShouldUseAspectRatio(child))
            return Across(child);
        var along = LayoutAlong(settings, share);
        return IsHorizontal ? along / settings.AspectRatio : along * settings.AspectRatio;
    }

    private float LayoutAlong(NRelativeSettings settings, float share) =>
        Along(settings).IsRelative ? Along(settings).Value * share : Along(settings).Value;

    private float LayoutAcross(NRelativeSettings settings, float crossSize) =>
        Across(settings).IsRelative && !Scalar.Approximately(crossSize, 0f)
            ? Across(settings).Value * crossSize
            : Across(settings).Value;

    private float Along(NComponent child) => IsHorizontal ? child.Width : child.Height;

    private float Across(NComponent child) => IsHorizontal ? child.Height : child.Width;

    private NLayoutSize Along(NRelativeSettings settings) => IsHorizontal ? settings.Width : settings.Height;

    private NLayoutSize Across(NRelativeSettings settings) => IsHorizontal ? settings.Height : settings.Width;
}
