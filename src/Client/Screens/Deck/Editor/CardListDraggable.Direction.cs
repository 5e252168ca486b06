namespace Gloamcraft.Client;

// Checks whether a movement leads from one component towards another.
public partial class CardListDraggable
{
    private const int Corners = 4;

    /// <summary>
    /// True if a movement of <paramref name="delta"/>, with y pointing down, leads from the first component to the area of
    /// <paramref name="to"/>.
    /// </summary>
    public static bool InRightDirection(Vector3 delta, NComponent? from, NComponent? to) =>
        from.Alive() && InRightDirection(delta, [Corner(from, 0), Corner(from, 1), Corner(from, 2), Corner(from, 3)], to);

    /// <summary>The same for a position in world coordinates.</summary>
    public static bool InRightDirection(Vector3 delta, Vector3 from, NComponent? to) =>
        InRightDirection(delta, [from, from, from, from], to);

    private static bool InRightDirection(Vector3 delta, ReadOnlySpan<Vector3> from, NComponent? to)
    {
        if (!to.Alive())
            return false;
        var direction = delta.SetY(-delta.y);
        for (var i = 0; i < Corners; i++)
        {
            for (var j = i + 1; j < Corners; j++)
            {
                if (direction.IsBetween(from[i] - Corner(to, i), from[j] - Corner(to, j)))
                    return true;
            }
        }
        return false;
    }

    private static Vector3 Corner(NComponent component, int index) => component.PivotPosition(index % 2, index / 2);
}
