namespace Gloamcraft.Framework;

/// <summary>Resizes groups to the size of their content.</summary>
public static partial class AutofitUtil
{
    /// <summary>Is added to sizes, so that rounding errors never make a group too small.</summary>
    public const float FloatPointErrorBuffer = 0.001f;

    private delegate ref NLayoutSize LengthOf(NRelativeSettings settings);

    /// <summary>Resizes the group to its content. If no layout is given, the group's first one is used.</summary>
    public static void FitToHorizontalLayout(NGroup? group, NHorizontalLayout? layout = null)
    {
        if (FindLayout(group, layout) is not { } found)
            return;
        var content =
            ContentLength(found, found.HorizontalGap, static child => child.Width, static settings => ref settings.Width);
        if (!ReferenceEquals(found.SceneObject, group!.SceneObject) && found.GetComponent<NLayoutSettings>() is { } around)
            content += Absolute(around.LeftOffset) + Absolute(around.RightOffset);
        group.Width = group.ContentPaddingLeft + content + FloatPointErrorBuffer + group.ContentPaddingRight;
        if (group.LayoutSettings is NRelativeSettings { Width.IsAbsolute: true } own)
            own.Width.SetAbsolute(group.Width);
    }

    public static void FitToVerticalLayout(NGroup? group, NVerticalLayout? layout = null)
    {
        if (FindLayout(group, layout) is not { } found)
            return;
        var content =
            ContentLength(found, found.VerticalGap, static child => child.Height, static settings => ref settings.Height);
        if (!ReferenceEquals(found.SceneObject, group!.SceneObject) && found.GetComponent<NLayoutSettings>() is { } around)
            content += Absolute(around.TopOffset) + Absolute(around.BottomOffset);
        group.Height = group.ContentPaddingTop + content + FloatPointErrorBuffer + group.ContentPaddingBottom;
        if (group.LayoutSettings is NRelativeSettings { Height.IsAbsolute: true } own)
            own.Height.SetAbsolute(group.Height);
    }

    /// <summary>Only changes the height.</summary>
    public static void FitToGridLayout(NGroup? group, NGridLayout? layout = null)
    {
        if (FindLayout(group, layout) is not { } found)
            return;
        var count = LaidOut(found.Group).Count;
        var perRow = found.CellsPerWidth >= 1
            ? found.CellsPerWidth
            : Math.Max(1, (int)MathF.Floor((group!.Width + found.HorizontalGap) / (found.CellWidth + found.HorizontalGap)));
        var rows = (count + perRow - 1) / perRow;
        var content = rows > 0 ? rows * found.CellHeight + (rows - 1) * found.VerticalGap + FloatPointErrorBuffer : 0f;
        group!.Height = group.ContentPaddingTop + group.ContentPaddingBottom + content;
    }

    public static void FitToGridLayoutHorizontally(NGroup? group, NGridLayout? layout = null)
    {
        if (FindLayout(group, layout) is not { } found)
            return;
        var columns = LaidOut(group).Count;
        if (found.CellsPerWidth >= 1)
            columns = Math.Min(columns, found.CellsPerWidth);
        var content = columns > 0 ? columns * found.CellWidth + (columns - 1) * found.HorizontalGap : 0f;
        group!.Width = group.ContentPaddingLeft + content + group.ContentPaddingRight;
    }

    public static void FitToWidestChild(NGroup group)
    {
        group.ContentWidth = WidestChild(group);
        group.ForceResize();
    }

    public static void FitChildrenToWidestChild(NGroup group)
    {
        var width = WidestChild(group);
        foreach (var child in LaidOut(group))
            child.Width = width;
        group.ForceResize();
    }

    /// <summary>
    /// Returns the size of the component and all its descendants in world units, measured from its top left corner.
    /// </summary>
    public static Vector2 ContentSizeWorldSpace(NComponent component, bool onlyVisible)
    {
        var origin = component.Transform.Position;
        var size = Vector2.Zero;
        foreach (var part in component.NTransform.StaticLevelOrderTraversal())
        {
            if (onlyVisible && !part.GlobalVisible)
                continue;
            var corner = part.PivotPosition(1f, 1f);
            size = Vector2.Max(size, new Vector2(corner.x - origin.x, origin.y - corner.y));
        }
        return size;
    }

    public static void SetSizeWorldSpace(NComponent component, Vector2 size)
    {
        var corner = component.Transform.InverseTransformPoint(component.Transform.Position + new Vector3(size.x, -size.y));
        component.Resize(corner.x, -corner.y);
    }

    private static T? FindLayout<T>(NGroup? group, T? layout)
        where T : NLayout =>
        !group.Alive() ? null
        : layout.Alive() ? layout
        : group.SceneObject.GetComponentsInChildren<T>() is [var first, ..] ? first
        : null;

    /// <summary>
    /// Returns the minimum length of the children. Those with a relative size count as 0, because they use the remaining space.
    /// </summary>
    private static float ContentLength(NLayout layout, float gap, Func<NComponent, float> length, LengthOf lengthOf)
    {
        var children = LaidOut(layout.Group);
        var sum = Math.Max(children.Count - 1, 0) * gap;
        foreach (var child in children)
        {
            if (child.LayoutSettings is not NRelativeSettings settings || !lengthOf(settings).IsInitialized)
                sum += length(child);
            else
                sum += Absolute(lengthOf(settings));
        }
        return sum;
    }

    private static float Absolute(NLayoutSize size) => size.IsAbsolute ? size.Value : 0f;

    private static float WidestChild(NGroup group)
    {
        var widest = 0f;
        foreach (var child in LaidOut(group))
            widest = MathF.Max(widest, child.Width);
        return widest;
    }

    private static List<NComponent> LaidOut(NGroup? group) =>
        group == null ? [] : GuiUtil.GetNComponentsInChildren(group, NLayout.ShouldLayoutComponent);
}
