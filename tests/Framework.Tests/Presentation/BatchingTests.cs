/*
 * Tests two ways of merging meshes that share a material. StaticRegion merges once and the sources
 * go away, while DynamicBatchingCenter keeps a group whose mesh changes as its members move or
 * leave. AddMesh builds the sources under a common root, and results that need a frame are checked
 * after a stage step.
 */
using System.Linq;

namespace Gloamcraft.Framework.Tests;

public class BatchingTests
{
    /// <summary>
    /// The cases place the limit between 60000 and 70000 vertices. In the last one 50000 + 20000 is
    /// too much, so 20000 starts a second mesh and 10000 joins it, although 50000 + 10000 would
    /// have fitted too.
    /// </summary>
    [Theory]
    [InlineData("30000 30000", "60000")]
    [InlineData("40000 40000", "40000 40000")]
    [InlineData("50000 20000 10000", "50000 30000")]
    public void Merged_meshes_stay_below_the_vertex_limit(string sources, string merged)
    {
        using var stage = new GuiStage();
        var root = new SceneObject("Root");
        var material = new Material(Shader.Find("PBR/PBR")!);
        foreach (var count in sources.Split(' ').Select(int.Parse))
            AddMesh(root, material, count);
        var renderers = StaticRegion.BatchStatic(root);
        Assert.Equal(merged, string.Join(' ', renderers.Select(renderer => renderer.SharedMesh!.VertexCount)));
        stage.Step();
        // The source objects carry nothing but their renderer, so after a frame only the merged
        // objects are left under the root.
        Assert.Equal(renderers.Count, root.Transform.ChildCount);
    }

    [Fact]
    public void Merged_vertices_keep_their_world_positions_and_other_components_are_kept()
    {
        using var stage = new GuiStage();
        var root = new SceneObject("Root");
        var material = new Material(Shader.Find("PBR/PBR")!);
        var source = AddMesh(root, material, 3);
        source.Transform.Position = new Vector3(5, 0, 0);
        source.LightmapScaleOffset = new Vector4(0.5f, 0.5f, 0.25f, 0);
        source.SharedMesh!.SetTexCoords(1, [new(1, 1), new(0, 0), new(0, 0)]);
        // This component does not keep the mesh out of Batch here. It is the other component that
        // must outlive the removed renderer.
        source.SceneObject.AddComponent<IgnoreBatching>();
        var mesh = StaticRegion.Batch(root)[0].SharedMesh!;
        Assert.Equal(new Vector3(5, 0, 0), mesh.Positions[0]);
        // The lightmap scale and offset are baked into the second texture coordinates: (1, 1) *
        // 0.5 + (0.25, 0) = (0.75, 0.5).
        Assert.Equal(new Vector2(0.75f, 0.5f), mesh.TexCoords(1)[0]);
        // The source has no colours, so the merged mesh must fill in white.
        Assert.Equal(Color32.White, mesh.Colors[0]);
        stage.Step();
        Assert.False(source.Alive());
        Assert.NotNull(root.GetComponentInChildren<IgnoreBatching>());
    }

    [Fact]
    public void Moving_objects_of_one_material_share_a_mesh_that_follows_them()
    {
        using var stage = new GuiStage();
        var root = new SceneObject("Root");
        var material = new Material(Shader.Find("PBR/PBR")!);
        var first = AddMesh(root, material, 3).SceneObject.AddComponent<DynamicBatch>();
        var second = AddMesh(root, material, 3).SceneObject.AddComponent<DynamicBatch>();
        stage.Step();
        var group = DynamicBatchingCenter.Instance.GetBatch(material);
        Assert.Equal((2, 6), (group.MemberCount, group.CombinedMesh!.VertexCount));
        // The shared mesh draws the member now, so its own renderer must be off or it would be
        // drawn twice.
        Assert.False(first.DynamicRenderer.EngineEnabled);

        second.Transform.Position = new Vector3(0, 9, 0);
        stage.Step();
        Assert.Contains(new Vector3(0, 9, 0), group.CombinedMesh.Positions.ToArray());
        // The members leave in two ways, by deactivation and by a change of material. The group
        // itself remains, with an empty mesh.
        first.SceneObject.Active = false;
        second.SetMaterial(new Material(Shader.Find("PBR/PBR")!));
        stage.Step();
        Assert.Equal((0, 0), (group.MemberCount, group.CombinedMesh.VertexCount));
    }

    /// <summary>
    /// All vertices lie at the origin and form one triangle, so a merged position equals the
    /// position of its source object. The count must be at least 3 for the triangle's indices to
    /// exist.
    /// </summary>
    private static MeshRenderer AddMesh(SceneObject root, Material material, int vertices)
    {
        var renderer = new SceneObject("Source", root).AddComponent<MeshRenderer>();
        var mesh = new Mesh();
        mesh.SetPositions(new Vector3[vertices]);
        mesh.SetTriangles([0, 1, 2]);
        renderer.SharedMesh = mesh;
        renderer.SharedMaterial = material;
        return renderer;
    }
}
