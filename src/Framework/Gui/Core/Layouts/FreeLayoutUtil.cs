namespace Gloamcraft.Framework;

public static class FreeLayoutUtil
{
    /// <summary>
    /// Aligns the component with the line between two points. They are in the parent's coordinates, with y pointing up.
    /// </summary>
    /// <param name="toBottom">Whether the component is moved to the side of the line by its own height.</param>
    /// <param name="resize">Whether the component gets the length of the line.</param>
    public static void AlignComponent(NComponent component, Vector2 startPoint, Vector2 endPoint, bool toBottom, bool resize)
    {
        var way = endPoint - startPoint;
        component.Transform.LocalRotation = Quaternion.FromAngles(0f, 0f, MathF.Atan2(way.y, way.x) / MathUtil.AnglesToRadians);
        if (toBottom)
            startPoint += new Vector2(-way.y, way.x).Normalized * component.Height;
        component.MoveTo(startPoint.x, -startPoint.y);
        if (resize)
            component.Resize(way.Length, component.Height);
    }
}

/// <summary>An object that can be resized although it isn't a component.</summary>
public abstract class BaseResizer
{
    public void Resize(float width, float height) => SizeChanged(width, height);

    protected abstract void SizeChanged(float newWidth, float newHeight);
}
