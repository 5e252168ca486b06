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
}
