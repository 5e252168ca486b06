using System.Linq;
using System.Threading.Tasks;

namespace Gloamcraft.Platform;

/// <summary>
/// A flat ground with one painting. The shadows of static objects are painted into it once, so they need no time during
/// rendering. The ground consists of a fine grid, because light is calculated for each vertex.
/// </summary>
public sealed class PaintedGround : Renderer
{
    private const float Cell = 0.7f, MaxPaintingScale = 1.6f;

    [Authored(Required = true)] private Texture? painting;

    /// <summary>The area of the painting in x and z.</summary>
    [Authored] private Rect area = new(-5, -5, 10, 10);

    /// <summary>The meshes that cast shadows, in the coordinates of the ground.</summary>
    [Authored] private List<Mesh> casters = [];

    /// <summary>The direction of the light is the forward direction of this transform.</summary>
    [Authored(Required = true)] private Transform? sun;

    private Mesh? grid;
    private Texture? shaded;

    public override Bounds Bounds => grid?.Bounds.Transformed(Transform.LocalToWorld) ?? default;

    internal override Mesh? DrawnMesh => grid;

    internal override bool IsStatic => true;

    /// <summary>Paints the ground in the background, so that the first frame that shows it isn't delayed.</summary>
    public Task DrawAhead() => Texture.DrawAhead([shaded], isShownSoon: true);

    protected internal override void EngineAwake()
    {
        grid = BuildGrid((int)MathF.Ceiling(area.width / Cell), (int)MathF.Ceiling(area.height / Cell));
        if (painting is PictureTexture file)
            shaded = new ShadedPainting(file.Picture, PaintingScale, area, casters, sun!.Forward);
        Properties = new PropertyBlock();
        Properties.SetTexture(ShaderProperty.MainTexture, shaded);
        // Shaders of figures read this texture to determine whether the figure is in a shadow.
        Shader.SetGlobalTexture("_GroundSun", shaded);
        Shader.SetGlobalVector("_GroundArea", new Vector4(area.x, area.y, 1 / area.width, 1 / area.height));
    }

    protected internal override void EngineDestroy()
    {
        Destroy(grid);
        Destroy(shaded);
    }

    /// <summary>The factor by which the painting is enlarged for large screens, where it would be blurred otherwise.</summary>
    private static float PaintingScale =>
        Quality.FreezesScenery ? 1 : Scalar.Clamp((float)Screen.FullHeight / Screen.DefaultHeight, 1, MaxPaintingScale);

    private Mesh BuildGrid(int columns, int rows)
    {
        var row = columns + 1;
        Vector2[] places = [.. Enumerable.Range(0, row * (rows + 1))
            .Select(i => new Vector2(i % row / (float)columns, i / row / (float)rows))];
        var mesh = new Mesh { Name = Name };
        mesh.SetPositions([.. places.Select(at => new Vector3(area.x + at.x * area.width, 0, area.y + at.y * area.height))]);
        mesh.SetTexCoords(0, places);
        mesh.SetTriangles([.. Enumerable.Range(0, row * rows).Where(i => i % row < columns)
            .SelectMany(i => new[] { i, i + row, i + row + 1, i, i + row + 1, i + 1 })]);
        mesh.RecalculateBounds();
        return mesh;
    }
}
