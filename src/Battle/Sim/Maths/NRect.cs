namespace Gloamcraft.Battle;

/// <summary>An axis-aligned rectangle, defined by its centre. The lower edges are inside, the upper edges are outside.</summary>
public struct NRect(NFloat x, NFloat y, NFloat width, NFloat height)
{
    public NFloat x = x;
    public NFloat y = y;
    public NFloat width = width;
    public NFloat height = height;

    public readonly NFloat xMin => x - width / 2;
    public readonly NFloat xMax => x + width / 2;
    public readonly NFloat yMin => y - height / 2;
    public readonly NFloat yMax => y + height / 2;

    public readonly bool Contains(NVector2 point) =>
        point.x >= xMin && point.y >= yMin && point.x < xMax && point.y < yMax;
}
