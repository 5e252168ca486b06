namespace Gloamcraft.Platform;

/// <summary>
/// Triangles with vertex data. Each channel is copied from a span and keeps its buffer. So a mesh that is changed in every frame
/// allocates no memory after it has reached its maximum size. The vertices of a front face are in clockwise order.
/// </summary>
public sealed partial class Mesh : EngineObject, IDrawable
{
    public const int TexCoordChannels = 3;

    private readonly MeshChannel<Vector3> positions = new();
    private MeshChannel<Color32> colors = new();
    private readonly MeshChannel<Vector2>[] texCoords = [new(), new(), new()];
    private readonly MeshChannel<Vector3> normals = new();
    private readonly MeshChannel<Vector4> tangents = new();
    private MeshChannel<int> triangles = new();

    /// <summary>A hint for the device that the mesh changes often.</summary>
    public bool Dynamic { get; set; }

    public Bounds Bounds { get; set; }

    public int VertexCount => positions.Count;

    public ReadOnlySpan<Vector3> Positions => positions.Items;
    public ReadOnlySpan<Color32> Colors => colors.Items;
    public ReadOnlySpan<Vector3> Normals => normals.Items;
    public ReadOnlySpan<Vector4> Tangents => tangents.Items;
    public ReadOnlySpan<int> Triangles => triangles.Items;

    public ReadOnlySpan<Vector2> TexCoords(int channel = 0) => texCoords[channel].Items;

    public void SetPositions(ReadOnlySpan<Vector3> values) => positions.Set(values);
    public void SetColors(ReadOnlySpan<Color32> values) => colors.Set(values);

    public void SetColors(ReadOnlySpan<Color> values)
    {
        var target = colors.Resize(values.Length);
        for (var i = 0; i < values.Length; i++)
            target[i] = values[i];
    }

    public void SetTexCoords(int channel, ReadOnlySpan<Vector2> values) => texCoords[channel].Set(values);
    public void SetNormals(ReadOnlySpan<Vector3> values) => normals.Set(values);
    public void SetTangents(ReadOnlySpan<Vector4> values) => tangents.Set(values);
    public void SetTriangles(ReadOnlySpan<int> values) => triangles.Set(values);

    /// <summary>Clears every channel and keeps the buffers.</summary>
    public void Clear()
    {
        positions.Resize(0);
        colors.Resize(0);
        foreach (var channel in texCoords)
            channel.Resize(0);
        normals.Resize(0);
        tangents.Resize(0);
        triangles.Resize(0);
        Bounds = default;
    }

    object? IDrawable.DeviceMemory { get; set; }

    protected internal override void EngineDestroy()
    {
        Graphics.Device.Release(this);
        DestroyNow(closeUp);
    }

    public void RecalculateBounds()
    {
        var points = positions.Items;
        if (points.Length == 0)
        {
            Bounds = default;
            return;
        }
        Vector3 min = points[0], max = min;
        foreach (var p in points)
        {
            min = Vector3.Min(min, p);
            max = Vector3.Max(max, p);
        }
        Bounds = Bounds.Between(min, max);
    }
}
