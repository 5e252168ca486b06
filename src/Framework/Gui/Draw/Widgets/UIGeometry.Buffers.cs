namespace Gloamcraft.Framework;

/// <summary>
/// The buffers in which a draw call collects the geometry of its widgets. All draw calls share them, because they are built one
/// after the other.
/// </summary>
public sealed partial class UIGeometry
{
    private const int MaxVertices = 65000;

    internal static readonly VaryingVector3List vertBuffer = new();
    internal static readonly VaryingVector3List normBuffer = new();
    internal static readonly VaryingVector4List tanBuffer = new();
    internal static readonly VaryingVector2List uvBuffer = new();
    internal static readonly VaryingColor32List colorBuffer = new();
    internal static readonly VaryingUV2List uv2Buffer = new();
    internal static readonly VaryingUV3List uv3Buffer = new();

    /// <summary>The vertex indices of quads. All meshes use the beginning of this list.</summary>
    internal static readonly VaryingIntList mIndices = new();

    public static bool BuffersNotEmpty => vertBuffer.size > 0;

    /// <summary>Adds the transformed vertices of this widget to the buffers.</summary>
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

    /// <summary>Copies the buffers to the mesh. The triangles are kept if the number of vertices is the same.</summary>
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
            // Remaining data would be added to all later draw calls.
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
        vertBuffer.ApplyArrayToMesh(count, mesh);
        uvBuffer.ApplyArrayToMesh(count, mesh);
        colorBuffer.ApplyArrayToMesh(count, mesh);
        if (!sameCount)
            mIndices.ApplyArrayToMesh(indexCount, mesh);
        if (normBuffer.size > 0)
            mesh.SetNormals(normBuffer.buffer.AsSpan(0, normBuffer.size));
        tanBuffer.ApplyArrayToMesh(tanBuffer.size, mesh);
        uv2Buffer.ApplyArrayToMesh(uv2Buffer.size, mesh);
        uv3Buffer.ApplyArrayToMesh(uv3Buffer.size, mesh);
        mesh.RecalculateBounds();
    }
}
