/*
 * Checks the parts of rendering whose results are plain values: camera conversions, shader
 * keywords and parse errors, material sharing and mesh combining. Each test builds its own camera,
 * shader, material or mesh and compares numbers or references, so no frame has to be drawn. The
 * stage field supplies the running host and is stopped after each test.
 */
namespace Gloamcraft.Platform.Tests;

/// <summary>Tests drawing without reading pixels.</summary>
public sealed class RenderingTests : IDisposable
{
    private readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Points_are_converted_to_the_screen_and_back(bool orthographic)
    {
        var camera = new SceneObject().AddComponent<Camera>();
        camera.Orthographic = orthographic;
        camera.OrthographicSize = 5;
        camera.Transform.Position = new Vector3(1, 2, -7);
        camera.Transform.Rotation = Quaternion.Look(new Vector3(0.1f, -0.2f, 1), Vector3.Up);

        // A point straight ahead must land in the middle of the screen for both projections, with
        // its distance of 8 in world units as z. ScreenToWorld needs that z to find the way back.
        var ahead = camera.Transform.Position + camera.Transform.Forward * 8;
        var middle = camera.WorldToScreen(ahead);
        Assert.Equal(Screen.Width / 2f, middle.x, 0.01f);
        Assert.Equal(Screen.Height / 2f, middle.y, 0.01f);
        Assert.Equal(8, middle.z, 0.001f);

        var point = new Vector3(0.5f, 1, 2);
        var seen = camera.WorldToScreen(point);
        Assert.InRange((camera.ScreenToWorld(seen) - point).Length, 0, 0.001f);
        var ray = camera.ScreenRay(seen);
        // The cross product is zero when the point lies on the ray, whatever its distance from the
        // origin.
        Assert.InRange(Vector3.Cross(ray.Direction, point - ray.Origin).Length, 0, 0.001f);
        Assert.True(camera.WorldToScreen(point + camera.Transform.Right).x > seen.x);
        Assert.True(camera.WorldToScreen(point + camera.Transform.Up).y > seen.y);
    }

    [Fact]
    public void One_shader_keyword_of_a_group_is_active_and_features_are_independent()
    {
        var source = ShaderParser.Parse("""
            shader "Test/Keywords"
            keywords OFF SOFT HARD
            feature SHINY WET
            @vertex
            x
            @fragment
            y
            """, "Keywords.glsl");
        var material = new Material(new Shader(source));
        // Bits follow the order of declaration: OFF, SOFT and HARD are bits 0 to 2, SHINY and WET
        // bits 3 and 4. The first keyword of the group is on by default, hence 0b00001.
        Assert.Equal(0b00001ul, material.Variant);
        material.EnableKeyword("HARD");
        material.EnableKeyword("WET");
        material.EnableKeyword("UNKNOWN");
        // HARD replaces OFF within its group, WET is added, and the unknown name is ignored: 4 +
        // 16 = 0b10100.
        Assert.Equal(0b10100ul, material.Variant);
        material.DisableKeyword("HARD");
        // A group is never left empty here: without HARD it falls back to OFF, and WET stays.
        Assert.Equal(0b10001ul, material.Variant);
        Assert.Equal(0b01100ul, new Material(new Shader(source, 0b01100)).Variant);
    }

    /// <summary>
    /// Each place names the line of the fault. The last text has no fragment part, which can only
    /// be noticed at its end, so its last line is reported.
    /// </summary>
    [Theory]
    [InlineData("shader \"A\"\ncolour _Tint #fff", "T.glsl(2)")]
    [InlineData("shader \"A\"\nfloat _Size big", "T.glsl(2)")]
    [InlineData("shader \"A\"\nblend One Two", "T.glsl(2)")]
    [InlineData("shader \"A\"\n@vertex\n#include \"Nowhere\"", "T.glsl(3)")]
    [InlineData("shader \"A\"\n@vertex\nx", "T.glsl(3)")]
    public void Faults_in_a_shader_header_are_reported_with_file_and_line(string text, string place) =>
        Assert.StartsWith(place, Assert.Throws<FormatException>(() => ShaderParser.Parse(text, "T.glsl")).Message);

    [Fact]
    public void Renderer_copies_a_shared_material_on_the_first_write()
    {
        var shared = new Material(BuiltIn.CopyShader) { RenderQueue = 3100 };
        var first = new SceneObject().AddComponent<MeshRenderer>();
        var second = new SceneObject().AddComponent<MeshRenderer>();
        first.SharedMaterial = second.SharedMaterial = shared;
        first.Material!.SetFloat("_Alpha", 0.5f);
        Assert.Same(shared, second.SharedMaterial);
        Assert.NotSame(shared, first.SharedMaterial);
        Assert.Same(first.Material, first.SharedMaterial);
        Assert.False(shared.HasProperty("_Alpha"));
        Assert.Equal(3100, first.Material.RenderQueue);
        // A change of shader must keep the queue and the values already set on the material.
        first.Material.Shader = BuiltIn.MagentaShader;
        Assert.Equal((3100, 0.5f), (first.Material.RenderQueue, first.Material.GetFloat("_Alpha")));
    }

    [Fact]
    public void Combined_meshes_are_transformed_by_their_matrices()
    {
        var mesh = new Mesh();
        mesh.SetPositions([new(0, 0), new(0, 1), new(1, 0)]);
        mesh.SetTriangles([0, 1, 2]);
        var coloured = new Mesh();
        coloured.SetPositions([new(0, 0), new(0, 1), new(1, 0)]);
        coloured.SetColors([new Color32(1, 2, 3), new Color32(1, 2, 3), new Color32(1, 2, 3)]);
        coloured.SetTriangles([0, 1, 2]);

        var both = new Mesh();
        both.Combine(
            [new MeshPart(mesh, Matrix4x4.Translation(new(5, 0, 0))), new MeshPart(coloured, Matrix4x4.Scaling(new(-1, 1, 1)))]);
        Assert.Equal((6, new Vector3(6, 0, 0), new Vector3(-1, 0, 0)), (both.VertexCount, both.Positions[2], both.Positions[5]));
        // The second part's indices are moved up by the 3 vertices of the first. Its matrix
        // mirrors x, which would turn the triangle's front away, so two corners are swapped: 3, 4,
        // 5 becomes 3, 5, 4.
        Assert.Equal([0, 1, 2, 3, 5, 4], both.Triangles.ToArray());
        // The first mesh has no colours, so its vertices are filled with white once another part
        // has some.
        Assert.Equal((Color32.White, new Color32(1, 2, 3)), (both.Colors[0], both.Colors[3]));
        Assert.Equal((-1f, 6f), (both.Bounds.Min.x, both.Bounds.Max.x));
    }
}
