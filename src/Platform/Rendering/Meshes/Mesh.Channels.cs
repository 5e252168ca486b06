namespace Gloamcraft.Platform;

/// <summary>Gives devices access to the channels.</summary>
public sealed partial class Mesh
{
    internal MeshChannel<Vector3> PositionChannel => positions;
    internal MeshChannel<Color32> ColorChannel => colors;
    internal MeshChannel<Vector3> NormalChannel => normals;
    internal MeshChannel<Vector4> TangentChannel => tangents;
    internal MeshChannel<int> TriangleChannel => triangles;

    internal MeshChannel<Vector2> TexCoordChannel(int channel) => texCoords[channel];

    /// <summary>
    /// Shares the colours, texture coordinates and triangles of another mesh without copying them. Afterwards neither mesh may
    /// change them.
    /// </summary>
    internal void ShareLook(Mesh other)
    {
        colors = other.colors;
        triangles = other.triangles;
        other.texCoords.CopyTo(texCoords, 0);
    }
}
