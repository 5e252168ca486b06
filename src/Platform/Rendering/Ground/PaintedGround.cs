using System.Linq;
using System.Threading.Tasks;

namespace Gloamcraft.Platform;

/// <summary>
/// A flat ground that shows one painting. The shadows of what stands on it and never moves are painted in once, and cost
/// nothing afterwards. It is a fine grid, so that light can be reckoned by the vertex.
/// </summary>
public sealed class PaintedGround : Renderer
{
    private const float Cell = 0.7f, FinestPainting = 1.6f;

    [Authored(Required = true)] private Texture? painting;

    /// <summary>What the painting covers, in x and z.</summary>
    [Authored] private Rect area = new(-5, -5, 10, 10);

    /// <summary>What casts the shadows, in the ground's own space.</summary>
    [Authored] private List<Mesh> casters = [];

    /// <summary>The light shines the way that this looks.</summary>
    [Authored(Required = true)] private Transform? sun;

    private Mesh? grid;
    private Texture? shaded;

    public override Bounds Bounds => grid?.Bounds.Transformed(Transform.LocalToWorld) ?? default;

    internal override Mesh? DrawnMesh => grid;

    internal override bool StandsStill => true;

    /// <summary>Paints it beside the main thread, to spare the frame that first shows it.</summary>
    public Task DrawAhead() => Texture.DrawAhead([shaded]);

    protected internal override void EngineAwake()
    {
        grid = BuildGrid((int)MathF.Ceiling(area.width / Cell), (int)MathF.Ceiling(area.height / Cell));
        if (painting is PictureTexture file)
            shaded = new ShadedPainting(file.Picture, Fineness, area, casters, sun!.Forward);
        Properties = new PropertyBlock();
        Properties.SetTexture(ShaderProperty.MainTexture, shaded);
        // Figures look up there whether they stand in the shade of a tower.
        Shader.SetGlobalTexture("_GroundSun", shaded);
        Shader.SetGlobalVector("_GroundArea", new Vector4(area.x, area.y, 1 / area.width, 1 / area.height));
    }

    protected internal override void EngineDestroy()
    {
        Destroy(grid);
        Destroy(shaded);
    }

    /// <summary>A large screen would show a painting made for a small one blurred.</summary>
    private static float Fineness =>
        Quality.FreezesScenery ? 1 : Scalar.Clamp((float)Screen.FullHeight / Screen.DefaultHeight, 1, FinestPainting);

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
