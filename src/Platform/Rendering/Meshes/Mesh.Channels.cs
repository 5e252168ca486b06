namespace Gloamcraft.Platform;

/// <summary>The channels as devices see them.</summary>
public sealed partial class Mesh
{
    internal MeshChannel<Vector3> PositionChannel => positions;
    internal MeshChannel<Color32> ColorChannel => colors;
    internal MeshChannel<Vector3> NormalChannel => normals;
    internal MeshChannel<Vector4> TangentChannel => tangents;
    internal MeshChannel<int> TriangleChannel => triangles;

    internal MeshChannel<Vector2> TexCoordChannel(int channel) => texCoords[channel];

    /// <summary>
    /// Colours, texture places and triangles are the other's own from now on, not copies: neither may change them any more.
    /// </summary>
    internal void ShareLook(Mesh other)
    {
        (colors, triangles) = (other.colors, other.triangles);
        other.texCoords.CopyTo(texCoords, 0);
    }
}
