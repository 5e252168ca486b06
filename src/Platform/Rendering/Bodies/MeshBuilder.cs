namespace Gloamcraft.Platform;

/// <summary>Collects triangles with normals and colours. The vertices of a front face are in clockwise order.</summary>
internal sealed class MeshBuilder
{
    public List<Vector3> Positions { get; } = [];
    public List<Vector3> Normals { get; } = [];
    public List<Color32> Colors { get; } = [];
    public List<Vector2> TexCoords { get; } = [];
    public List<int> Triangles { get; } = [];

    /// <summary>The glow of each vertex in x, and its movement in the wind in y.</summary>
    public List<Vector2> Traits { get; } = [];

    /// <summary>The position at which the next vertices and triangles will be added.</summary>
    public MeshMark End => new(Positions.Count, Triangles.Count);

    public int Add(Vector3 position, Vector3 normal, Vector2 texCoord)
    {
        Positions.Add(position);
        Normals.Add(normal);
        TexCoords.Add(texCoord);
        Traits.Add(default);
        return Positions.Count - 1;
    }

    /// <summary>
    /// Transforms everything that was added since the mark. If the matrix mirrors, the triangles are reversed so that they still
    /// face outwards.
    /// </summary>
    public void Move(MeshMark from, in Matrix4x4 matrix)
    {
        var turn = matrix.Inverse.Transposed;
        for (var i = from.Vertex; i < Positions.Count; i++)
        {
            Positions[i] = matrix.Point(Positions[i]);
            Normals[i] = turn.Direction(Normals[i]).Normalized;
        }

        for (var i = from.Corner; matrix.Mirrors && i < Triangles.Count; i += 3)
            (Triangles[i + 1], Triangles[i + 2]) = (Triangles[i + 2], Triangles[i + 1]);
    }

    /// <summary>Adds a quad. Its corners must be in clockwise order as seen from the front.</summary>
    public void AddQuad(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        var normal = Vector3.Cross(b - a, c - a).Normalized;
        var first = Add(a, normal, new Vector2(0, 0));
        Add(b, normal, new Vector2(0, 1));
        Add(c, normal, new Vector2(1, 1));
        Add(d, normal, new Vector2(1, 0));
        Triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }

    /// <summary>
    /// Adds a surface of revolution around the y axis. The profile contains the radius and height of each ring from bottom to
    /// top. A surface that doesn't go all the way around is centred on -z.
    /// </summary>
    public void AddTurned(ReadOnlySpan<Vector2> profile, int sides, float around = 360)
    {
        var first = Positions.Count;
        for (var ring = 0; ring < profile.Length; ring++)
        {
            var before = profile[Math.Max(ring - 1, 0)];
            var after = profile[Math.Min(ring + 1, profile.Length - 1)];
            var along = (after - before).Normalized;
            for (var side = 0; side <= sides; side++)
            {
                var angle = (side / (float)sides * around + (around < 360 ? 270 - around / 2 : 0)) * Scalar.Radians;
                var (sin, cos) = MathF.SinCos(angle);
                var normal = new Vector3(cos * along.y, -along.x, sin * along.y);
                Add(new Vector3(cos * profile[ring].x, profile[ring].y, sin * profile[ring].x), normal.Normalized,
                    new Vector2(side / (float)sides, ring / (float)(profile.Length - 1)));
            }
        }

        for (var ring = 0; ring < profile.Length - 1; ring++)
        {
            for (var side = 0; side < sides; side++)
            {
                var low = first + ring * (sides + 1) + side;
                var high = low + sides + 1;
                if (profile[ring].x > 0)
                    Triangles.AddRange([low, high, low + 1]);
                if (profile[ring + 1].x > 0)
                    Triangles.AddRange([low + 1, high, high + 1]);
            }
        }
    }
}

/// <summary>A position in a mesh that is being built: the index of a vertex and of an entry in the list of triangles.</summary>
internal readonly record struct MeshMark(int Vertex, int Corner);
