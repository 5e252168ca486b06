namespace Gloamcraft.Client;

/// <summary>The buffers in which a draw call gathers its widgets. There is one set: draw calls are built one after the other.</summary>
public sealed partial class UIGeometry
{
    private const int MaxVertices = 65000;

    internal static readonly BetterList<Vector3> vertBuffer = new();
    internal static readonly BetterList<Vector3> normBuffer = new();
    internal static readonly BetterList<Vector4> tanBuffer = new();
    internal static readonly BetterList<Vector2> uvBuffer = new();
    internal static readonly BetterList<Color32> colorBuffer = new();
    internal static readonly BetterList<Vector2> uv2Buffer = new();
    internal static readonly BetterList<Vector2> uv3Buffer = new();

    /// <summary>The corners of all quads so far. Every mesh uses the beginning of it.</summary>
    internal static readonly BetterList<int> mIndices = new();

    public static bool BuffersNotEmpty => vertBuffer.size > 0;

    /// <summary>Appends this widget's transformed vertices.</summary>
    public void GeometryToBuffers()
    {
        mRtpVerts.CopyTo(vertBuffer);
        uvs.CopyTo(uvBuffer);
        cols.CopyTo(colorBuffer);
        uvs2.CopyTo(uv2Buffer);
        uvs3.CopyTo(uv3Buffer);
        if (!normalsGenerated)
            return;
        normBuffer.AddRange(mRtpNormal, mRtpVerts.size);
        tanBuffer.AddRange(mRtpTan, mRtpVerts.size);
    }

    /// <summary>Moves the buffers into a mesh. A mesh that keeps its vertex count keeps its triangles.</summary>
    public static void BuffersToMesh(Mesh mesh)
    {
        try
        {
            var count = vertBuffer.size;
            if (count < 1 || count % 4 != 0)
                NLog.FatalError($"UIWidgets must fill the buffer with 4 vertices per quad. Found {count}");
            else if (count >= MaxVertices)
                NLog.FatalError($"Too many vertices on one panel: {count}");
            else
                FillMesh(mesh, count);
        }
        finally
        {
            // Left full, they would spoil every later draw call.
            ClearBuffers();
        }
    }

    public static void ClearBuffers()
    {
        vertBuffer.size = normBuffer.size = tanBuffer.size = 0;
        uvBuffer.size = uv2Buffer.size = uv3Buffer.size = colorBuffer.size = 0;
    }

    private static void FillMesh(Mesh mesh, int count)
    {
        var indexCount = count / 4 * 6;
        for (var offset = mIndices.size / 3 * 2; offset < count; offset += 4)
        {
            mIndices.Add(offset);
            mIndices.Add(offset + 1);
            mIndices.Add(offset + 2);
            mIndices.Add(offset + 2);
            mIndices.Add(offset + 3);
            mIndices.Add(offset);
        }

        var sameCount = mesh.VertexCount == count;
        mesh.SetPositions(Items(vertBuffer));
        mesh.SetTexCoords(0, Items(uvBuffer));
        mesh.SetColors(Items(colorBuffer));
        if (!sameCount)
            mesh.SetTriangles(mIndices.buffer.AsSpan(0, indexCount));
        if (normBuffer.size > 0)
            mesh.SetNormals(Items(normBuffer));
        if (tanBuffer.size > 0)
            mesh.SetTangents(Items(tanBuffer));
        if (uv2Buffer.size > 0)
            mesh.SetTexCoords(1, Items(uv2Buffer));
        if (uv3Buffer.size > 0)
            mesh.SetTexCoords(2, Items(uv3Buffer));
        mesh.RecalculateBounds();
    }

    private static ReadOnlySpan<T> Items<T>(BetterList<T> list) => list.buffer.AsSpan(0, list.size);
}
