namespace Gloamcraft.Platform;

/// <summary>The nearest surface at each pixel when a mesh is rendered with parallel rays. Row 0 is at the top.</summary>
internal sealed class DepthImage
{
    private readonly Matrix4x4 view;
    private readonly float[] depths;

    /// <summary>For each pixel, the first corner of its triangle, and the weights of the second and third corner.</summary>
    private readonly (int Corner, float B, float C)[] hits;

    /// <param name="span">The visible height in world units. The origin is in the middle.</param>
    public DepthImage(MeshBuilder mesh, Vector3 direction, int width, int height, float span)
    {
        Width = width;
        Height = height;
        PixelsPerUnit = height / span;
        view = Matrix4x4.Placement(new Vector3(width / 2f, height / 2f), Quaternion.Identity,
                new Vector3(PixelsPerUnit, -PixelsPerUnit, 1))
            * Matrix4x4.Placement(Vector3.Zero, Quaternion.Look(direction, Vector3.Up), Vector3.One).Inverse;
        depths = new float[width * height];
        hits = new (int, float, float)[depths.Length];
        Array.Fill(depths, float.PositiveInfinity);
        var points = mesh.Positions.ConvertAll(Project);
        for (var i = 0; i < mesh.Triangles.Count; i += 3)
            Fill(i, points[mesh.Triangles[i]], points[mesh.Triangles[i + 1]], points[mesh.Triangles[i + 2]]);
    }

    public int Width { get; }
    public int Height { get; }
    public float PixelsPerUnit { get; }

    /// <summary>Returns x and y in pixels, and the depth in z.</summary>
    public Vector3 Project(Vector3 place) => view.Point(place);

    /// <summary>Returns infinity where there is no surface, and outside of the image.</summary>
    public float Depth(int x, int y) => (uint)x < Width && (uint)y < Height ? depths[y * Width + x] : float.PositiveInfinity;

    public (int Corner, float B, float C) Hit(int x, int y) => hits[y * Width + x];

    private void Fill(int corner, Vector3 a, Vector3 b, Vector3 c)
    {
        var area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
        if (area <= 0)
            return;
        var min = Vector3.Min(a, Vector3.Min(b, c));
        var max = Vector3.Max(a, Vector3.Max(b, c));
        for (var y = Math.Max((int)min.y, 0); y <= max.y && y < Height; y++)
        {
            for (var x = Math.Max((int)min.x, 0); x <= max.x && x < Width; x++)
            {
                var dx = x + 0.5f - a.x;
                var dy = y + 0.5f - a.y;
                var toB = (dx * (c.y - a.y) - dy * (c.x - a.x)) / area;
                var toC = (dy * (b.x - a.x) - dx * (b.y - a.y)) / area;
                var depth = a.z + (b.z - a.z) * toB + (c.z - a.z) * toC;
                if (toB >= 0 && toC >= 0 && toB + toC <= 1 && depth < depths[y * Width + x])
                {
                    depths[y * Width + x] = depth;
                    hits[y * Width + x] = (corner, toB, toC);
                }
            }
        }
    }
}
