namespace Gloamcraft.Platform;

/// <summary>Texture coordinates and triangles for meshes that consist of quads.</summary>
internal static class QuadStrips
{
    /// <summary>The vertices of each quad must be in the order bottom left, top left, top right, bottom right.</summary>
    public static void Fill(Mesh mesh, int quads)
    {
        var texCoords = mesh.TexCoordChannel(0);
        if (texCoords.Count != quads * 4)
        {
            var places = texCoords.Resize(quads * 4);
            for (var i = 0; i < quads; i++)
            {
                places[i * 4] = new(0, 0);
                places[i * 4 + 1] = new(0, 1);
                places[i * 4 + 2] = new(1, 1);
                places[i * 4 + 3] = new(1, 0);
            }
        }

        if (mesh.TriangleChannel.Count == quads * 6)
            return;
        var triangles = mesh.TriangleChannel.Resize(quads * 6);
        for (var i = 0; i < quads; i++)
        {
            var corner = i * 4;
            ReadOnlySpan<int> two = [corner, corner + 1, corner + 2, corner, corner + 2, corner + 3];
            two.CopyTo(triangles[(i * 6)..]);
        }
    }
}
