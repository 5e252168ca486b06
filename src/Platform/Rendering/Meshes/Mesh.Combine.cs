using System.Linq;

namespace Gloamcraft.Platform;

public sealed partial class Mesh
{
    /// <summary>
    /// Replaces the content by the given meshes, each transformed by its matrix. If only some of them have a channel, the others
    /// get zeros, or white for colours. A mirroring matrix also reverses the triangles.
    /// </summary>
    public void Combine(ReadOnlySpan<MeshPart> parts)
    {
        int vertexCount = 0, indexCount = 0;
        bool hasColors = false, hasNormals = false, hasTangents = false;
        Span<bool> hasTexCoords = stackalloc bool[TexCoordChannels];
        foreach (var part in parts)
        {
            if (part.Mesh == this)
                throw new ArgumentException("A mesh cannot be combined into itself.");
            vertexCount += part.Mesh.VertexCount;
            indexCount += part.Mesh.triangles.Count;
            hasColors |= part.Mesh.colors.Count > 0;
            hasNormals |= part.Mesh.normals.Count > 0;
            hasTangents |= part.Mesh.tangents.Count > 0;
            for (var i = 0; i < TexCoordChannels; i++)
                hasTexCoords[i] |= part.Mesh.texCoords[i].Count > 0;
        }

        var points = positions.Resize(vertexCount);
        var indices = triangles.Resize(indexCount);
        var tints = colors.Resize(hasColors ? vertexCount : 0);
        var ups = normals.Resize(hasNormals ? vertexCount : 0);
        var sides = tangents.Resize(hasTangents ? vertexCount : 0);
        int vertex = 0, index = 0;
        foreach (var part in parts)
        {
            var source = part.Mesh;
            var matrix = part.Matrix;
            var count = source.VertexCount;
            for (var i = 0; i < count; i++)
                points[vertex + i] = matrix.Point(source.Positions[i]);
            if (hasColors)
                Fill(source.Colors, tints.Slice(vertex, count), new Color32(255, 255, 255, 255));
            if (hasNormals)
                TurnNormals(source.Normals, ups.Slice(vertex, count), matrix);
            if (hasTangents)
                TurnTangents(source.Tangents, sides.Slice(vertex, count), matrix);
            CopyTriangles(source.Triangles, indices.Slice(index, source.Triangles.Length), vertex, matrix.Mirrors);
            vertex += count;
            index += source.Triangles.Length;
        }
        CombineTexCoords(parts, hasTexCoords, vertexCount);
        RecalculateBounds();
    }

    /// <summary>
    /// Returns a mesh with some of the triangles and only the vertices that they use. The bounds stay the same.
    /// </summary>
    internal Mesh Excerpt(List<int> corners)
    {
        int[] used = [.. corners.Distinct().Order()];
        var excerpt = new Mesh { Bounds = Bounds };
        excerpt.positions.Pick(positions, used);
        excerpt.colors.Pick(colors, used);
        excerpt.normals.Pick(normals, used);
        excerpt.tangents.Pick(tangents, used);
        for (var i = 0; i < TexCoordChannels; i++)
            excerpt.texCoords[i].Pick(texCoords[i], used);
        excerpt.SetTriangles([.. corners.Select(corner => Array.BinarySearch(used, corner))]);
        return excerpt;
    }

    private void CombineTexCoords(ReadOnlySpan<MeshPart> parts, ReadOnlySpan<bool> present, int vertexCount)
    {
        for (var channel = 0; channel < TexCoordChannels; channel++)
        {
            var target = texCoords[channel].Resize(present[channel] ? vertexCount : 0);
            var vertex = 0;
            foreach (var part in parts)
            {
                if (present[channel])
                    Fill(part.Mesh.TexCoords(channel), target.Slice(vertex, part.Mesh.VertexCount), default);
                vertex += part.Mesh.VertexCount;
            }
        }
    }

    private static void Fill<T>(ReadOnlySpan<T> source, Span<T> target, T missing)
    {
        if (source.Length == target.Length)
            source.CopyTo(target);
        else
            target.Fill(missing);
    }

    private static void TurnNormals(ReadOnlySpan<Vector3> source, Span<Vector3> target, in Matrix4x4 matrix)
    {
        if (source.Length != target.Length)
        {
            target.Clear();
            return;
        }
        // Normals must be transformed by the inverse transposed matrix to stay perpendicular on scaled surfaces.
        var turn = matrix.Inverse.Transposed;
        for (var i = 0; i < source.Length; i++)
            target[i] = turn.Direction(source[i]).Normalized;
    }

    private static void TurnTangents(ReadOnlySpan<Vector4> source, Span<Vector4> target, in Matrix4x4 matrix)
    {
        if (source.Length != target.Length)
        {
            target.Clear();
            return;
        }
        for (var i = 0; i < source.Length; i++)
        {
            var t = source[i];
            var turned = matrix.Direction(new Vector3(t.x, t.y, t.z)).Normalized;
            target[i] = new Vector4(turned.x, turned.y, turned.z, t.w);
        }
    }

    private static void CopyTriangles(ReadOnlySpan<int> source, Span<int> target, int offset, bool mirrored)
    {
        for (var i = 0; i + 2 < source.Length; i += 3)
        {
            target[i] = source[i] + offset;
            target[i + 1] = source[mirrored ? i + 2 : i + 1] + offset;
            target[i + 2] = source[mirrored ? i + 1 : i + 2] + offset;
        }
    }
}
