namespace Gloamcraft.Base;

public static class RectExtensions
{
    /// <summary>Returns whether the segment touches the rectangle.</summary>
    public static bool InteresectsWithLine(this Rect rect, Vector2 firstPoint, Vector2 secondPoint)
    {
        if (rect.XMin > MathF.Max(firstPoint.x, secondPoint.x) || rect.XMax < MathF.Min(firstPoint.x, secondPoint.x)
            || rect.YMin > MathF.Max(firstPoint.y, secondPoint.y) || rect.YMax < MathF.Min(firstPoint.y, secondPoint.y))
        {
            return false;
        }
        // For a vertical segment these values are infinite or NaN. It intersects anyway, because its range overlaps that of the
        // rectangle.
        var slope = (secondPoint.y - firstPoint.y) / (secondPoint.x - firstPoint.x);
        var y1 = firstPoint.y + slope * (rect.XMin - firstPoint.x);
        var y2 = firstPoint.y + slope * (rect.XMax - firstPoint.x);
        return firstPoint.x == secondPoint.x
            || !(y1 < rect.YMin && y2 < rect.YMin) && !(y1 > rect.YMax && y2 > rect.YMax);
    }
}
