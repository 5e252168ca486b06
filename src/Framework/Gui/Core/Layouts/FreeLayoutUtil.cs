namespace Gloamcraft.Framework;

public static class FreeLayoutUtil
{
    /// <summary>Lays the component along the way between two points in its parent's space, whose y points up.</summary>
    /// <param name="toBottom">Shifts it by its height to one side.</param>
    /// <param name="resize">Makes it as long as the way.</param>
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

/// <summary>Something that is sized without being a component.</summary>
public abstract class BaseResizer
{
    public void Resize(float width, float height) => SizeChanged(width, height);

    protected abstract void SizeChanged(float newWidth, float newHeight);
}
