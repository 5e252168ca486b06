/*
 * Turns one of nine named anchors, or a local point, into root or world coordinates.
 * GetAnchorPoint gives the local point, and World flips its y and applies the component's
 * transform. ToRootSpace then takes the result back through the transform of the root found by
 * GetNRoot, and flips y again.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// The numbers are part of the calculation and mustn't be reordered: value % 3 is the column and
/// value / 3 the row. CenterRight is 5, so GetAnchorPoint uses column 2 and row 1, which gives
/// (Width, Height / 2).
/// </summary>
public enum NComponentPosition
{
    TopLeft = 0,
    TopCenter = 1,
    TopRight = 2,
    CenterLeft = 3,
    Center = 4,
    CenterRight = 5,
    BottomLeft = 6,
    BottomCenter = 7,
    BottomRight = 8,
}

public struct Bounds2D(float x, float y, float width, float height)
{
    public float X = x;
    public float Y = y;
    public float Width = width;
    public float Height = height;

    /// <summary>
    /// Half of the growth goes to each side: (10, 10, 100, 50) expanded by 20 and 10 becomes (0, 5,
    /// 120, 60).
    /// </summary>
    public readonly Bounds2D ExpandFromCenter(float expandWidth, float expandHeight) =>
        new(X - expandWidth / 2, Y - expandHeight / 2, Width + expandWidth, Height + expandHeight);
}

/// <summary>
/// Calculates anchor points of a component in its own coordinates, in those of the GUI root and in world coordinates. In the
/// first two, y points down.
/// </summary>
public static class NComponentPositioningHelper
{
    public static Vector2 GetAnchorPoint(NComponent component, NComponentPosition anchorPosition) =>
        anchorPosition is >= NComponentPosition.TopLeft and <= NComponentPosition.BottomRight
            ? new Vector2(component.Width * ((int)anchorPosition % 3) / 2f, component.Height * ((int)anchorPosition / 3) / 2f)
            : throw new ArgumentOutOfRangeException(nameof(anchorPosition), anchorPosition, null);

    public static Vector2 ToRootSpace(NComponent component, NComponentPosition position) =>
        ToRootSpace(component, GetAnchorPoint(component, position));

    public static Vector2 ToRootSpace(NComponent component, Vector2 localPoint)
    {
        var point = GetNRoot(component).Transform.InverseTransformPoint(World(component, localPoint));
        return new Vector2(point.x, -point.y);
    }

    public static Vector2 ToWorldSpace(NComponent component, NComponentPosition position) =>
        ToWorldSpace(component, GetAnchorPoint(component, position));

    public static Vector2 ToWorldSpace(NComponent component, Vector2 localPoint) => World(component, localPoint);

    /// <summary>
    /// Returns the component itself if it is a root. Otherwise an NRoot must be among its
    /// ancestors, since the climb ends only there.
    /// </summary>
    public static NRoot GetNRoot(NComponent component)
    {
        var at = component;
        while (at is not NRoot)
            at = at!.Parent;
        return (NRoot)at;
    }

    public static Bounds2D BoundsToRootSpace(NComponent component)
    {
        var start = ToRootSpace(component, NComponentPosition.TopLeft);
        var size = ToRootSpace(component, NComponentPosition.BottomRight) - start;
        return new Bounds2D(start.x, start.y, size.x, size.y);
    }

    private static Vector3 World(NComponent component, Vector2 localPoint) =>
        component.Transform.TransformPoint(new Vector3(localPoint.x, -localPoint.y));
}
