namespace Gloamcraft.Platform;

/// <summary>
/// Applies further attributes to a body or group of a mesh file after it was created:
/// <code>
/// rough="0.1"      moves every vertex by a random distance up to this value; the shading becomes flat
/// tint="#ffe0c0"   multiplies the colours
/// glow="1"         is visible without light
/// sway="0.05"      how far the upper end moves in the wind; a negative value moves the lower end
/// </code>
/// </summary>
internal static class MeshFinish
{
    /// <summary>The texture channel that contains glow and sway.</summary>
    public const int TraitsChannel = 2;

    public static void Apply(MeshBuilder builder, ContentElement element, MeshMark start)
    {
        var rough = element.Get("rough", 0f);
        for (var i = start.Vertex; rough > 0 && i < builder.Positions.Count; i++)
            builder.Positions[i] += RandomOffset(builder.Positions[i], start.Vertex) * rough;
        if (rough > 0)
            Facet(builder, start);
        if (element["tint"] != null)
            Tint(builder, start, element.Get("tint", Color.White));
        if (element["glow"] != null || element["sway"] != null)
            AddTraits(builder, start, element.Get("glow", 0f), element.Get("sway", 0f));
    }

    public static void Tint(MeshBuilder builder, MeshMark start, Color tint)
    {
        for (var i = start.Vertex; i < builder.Colors.Count; i++)
            builder.Colors[i] *= tint.WithAlpha(1);
    }

    /// <summary>
    /// Returns a random offset. It is the same for all vertices at one position, so that no gaps appear between faces.
    /// </summary>
    private static Vector3 RandomOffset(Vector3 place, int seed)
    {
        var hash = unchecked((uint)(Cell(place.x) * 73856093 ^ Cell(place.y) * 19349663 ^ Cell(place.z) * 83492791 ^ seed));
        hash = unchecked((hash ^ hash >> 15) * 2654435761u);
        hash ^= hash >> 13;
        return new Vector3(hash & 255, hash >> 8 & 255, hash >> 16 & 255) / 127.5f - Vector3.One;

        // The offset avoids round numbers, where rounding errors could give two vertices at the same position different cells.
        static int Cell(float value) => Scalar.FloorToInt(value * 97 + 0.37f);
    }

    /// <summary>Gives each triangle its own vertices.</summary>
    public static void Facet(MeshBuilder builder, MeshMark start)
    {
        var shared = builder.Positions.Count - start.Vertex;
        var corners = builder.Triangles[start.Corner..];
        builder.Triangles.RemoveRange(start.Corner, corners.Count);
        for (var i = 0; i < corners.Count; i += 3)
        {
            var origin = builder.Positions[corners[i]];
            var face = Vector3.Cross(builder.Positions[corners[i + 1]] - origin, builder.Positions[corners[i + 2]] - origin);
            for (var corner = i; face.SquaredLength > 1e-12f && corner < i + 3; corner++)
            {
                var from = corners[corner];
                var copy = builder.Add(builder.Positions[from], face / face.Length, builder.TexCoords[from]);
                builder.Colors.Add(builder.Colors[from]);
                builder.Traits[copy] = builder.Traits[from];
                builder.Triangles.Add(copy - shared);
            }
        }

        builder.Positions.RemoveRange(start.Vertex, shared);
        builder.Normals.RemoveRange(start.Vertex, shared);
        builder.Colors.RemoveRange(start.Vertex, shared);
        builder.TexCoords.RemoveRange(start.Vertex, shared);
        builder.Traits.RemoveRange(start.Vertex, shared);
    }

    private static void AddTraits(MeshBuilder builder, MeshMark start, float glow, float sway)
    {
        var low = float.MaxValue;
        var high = float.MinValue;
        for (var i = start.Vertex; i < builder.Positions.Count; i++)
        {
            low = MathF.Min(low, builder.Positions[i].y);
            high = MathF.Max(high, builder.Positions[i].y);
        }
        for (var i = start.Vertex; i < builder.Positions.Count; i++)
        {
            var up = Scalar.InverseLerp(low, high, builder.Positions[i].y);
            builder.Traits[i] += new Vector2(glow, sway > 0 ? sway * up : -sway * (1 - up));
        }
    }
}
