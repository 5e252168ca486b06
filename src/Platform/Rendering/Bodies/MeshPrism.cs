using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>Adds a prism with a depth of 1 along z. outline="0 0, 0 1, 1 0" contains its corners in any direction.</summary>
internal static class MeshPrism
{
    private static readonly Vector3 Half = new(0, 0, 0.5f);

    public static void Add(MeshBuilder builder, ContentElement element)
    {
        List<Vector3> outline = [.. element.GetList<Vector2>("outline", ',').Select(corner => new Vector3(corner.x, corner.y))];
        if (outline.Count < 3)
        {
            element.Report("A prism needs an outline of three corners or more.");
            return;
        }

        if (outline.Select((corner, i) => Turn(Vector3.Zero, corner, outline[(i + 1) % outline.Count])).Sum() > 0)
            outline.Reverse();
        for (var i = 0; i < outline.Count; i++)
        {
            var from = outline[i];
            var to = outline[(i + 1) % outline.Count];
            builder.AddQuad(from - Half, from + Half, to + Half, to - Half);
        }

        var triangles = CutIntoTriangles(outline);
        AddFace(builder, outline, triangles, -Half);
        triangles.Reverse();
        AddFace(builder, outline, triangles, Half);
    }

    private static void AddFace(MeshBuilder builder, List<Vector3> outline, List<int> triangles, Vector3 offset)
    {
        var first = builder.Positions.Count;
        foreach (var corner in outline)
            builder.Add(corner + offset, offset.Normalized, new Vector2(corner.x + 0.5f, corner.y + 0.5f));
        builder.Triangles.AddRange(triangles.Select(corner => first + corner));
    }

    /// <summary>Divides a clockwise outline into triangles by repeatedly cutting off a convex corner (ear clipping).</summary>
    private static List<int> CutIntoTriangles(List<Vector3> outline)
    {
        List<int> left = [.. Enumerable.Range(0, outline.Count)], triangles = [];
        while (left.Count >= 3)
        {
            var tip = Enumerable.Range(0, left.Count).FirstOrDefault(CanBeCut);
            triangles.AddRange([Corner(tip - 1), Corner(tip), Corner(tip + 1)]);
            left.RemoveAt(tip);
        }

        return triangles;

        int Corner(int place) => left[(place + left.Count) % left.Count];

        bool CanBeCut(int tip)
        {
            var a = outline[Corner(tip - 1)];
            var b = outline[Corner(tip)];
            var c = outline[Corner(tip + 1)];
            return Turn(a, b, c) < 0 && !left.Select(corner => outline[corner])
                .Any(p => p != a && p != b && p != c && Turn(a, b, p) <= 0 && Turn(b, c, p) <= 0 && Turn(c, a, p) <= 0);
        }
    }

    /// <summary>Returns a negative value when the path through the three points turns clockwise.</summary>
    private static float Turn(Vector3 a, Vector3 b, Vector3 c) => Vector3.Cross(b - a, c - a).z;
}
