using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Threading;

namespace Gloamcraft.Platform.Tests;

/// <summary>Tests real pixels in a hidden window.</summary>
public sealed partial class DrawingTests : IDisposable
{
    private readonly List<string> logged = [];
    private readonly LogSink logBefore = Host.Log;
    private readonly DirectoryInfo scratch = Directory.CreateTempSubdirectory("drawing");

    public DrawingTests() => Host.Log = (kind, message, error) =>
    {
        if (kind != LogKind.Info)
            logged.Add($"{message} {error}");
    };

    public void Dispose()
    {
        Host.Stop();
        Host.Log = logBefore;
        scratch.Delete(true);
    }

    [DisplayFact]
    public void Texture_without_references_frees_its_graphics_memory()
    {
        Start(HostMode.Hidden);
        var device = (GlDevice)Graphics.Device;
        var picture = DrawAndForget();
        Assert.True(device.Gl.IsTexture(picture));
        var release = Content.ReleaseUnused();
        SpinWait.SpinUntil(() => release.IsDone);
        GC.WaitForPendingFinalizers();
        Host.Step(0.1);
        Assert.False(device.Gl.IsTexture(picture));

        [MethodImpl(MethodImplOptions.NoInlining)]
        static uint DrawAndForget()
        {
            var texture = new Texture(8, 8);
            texture.SetPixels(new Color32[64]);
            Graphics.Blit(texture, null);
            BuiltIn.CopyMaterial.MainTexture = null;
            return ((GlTexture)((IDrawable)texture).DeviceMemory!).Handle;
        }
    }

    [DisplayFact]
    public void Large_picture_leaves_the_device_when_it_is_not_drawn_and_returns_unchanged()
    {
        var drawing = """
            <svg xmlns="http://www.w3.org/2000/svg" width="1200" height="800"><rect width="1200" height="800" fill="red"/></svg>
            """;
        Start(HostMode.Hidden, "Shown.svg", drawing, "Left.svg", drawing);
        var shown = Content.Load<Texture>("Shown")!;
        var left = Content.Load<Texture>("Left")!;
        var target = new RenderTarget(4, 4);
        Graphics.Blit(left, target);
        for (var i = 0; i < 6; i++)
        {
            Graphics.Blit(shown, target);
            Host.Step(5);
        }
        Assert.NotNull(((IDrawable)shown).DeviceMemory);
        Assert.Null(((IDrawable)left).DeviceMemory);

        target.Clear(Color.Black);
        Graphics.Blit(left, target);
        Assert.Equal(new Color32(255, 0, 0), target.ReadPixels()[5]);
    }

    [DisplayFact]
    public void Screen_keeps_its_picture_when_its_size_changes()
    {
        Start(HostMode.Hidden);
        Screen.Target.Clear(new Color(1, 0, 0, 1));
        Screen.SetHeight(400);
        Assert.Equal(400, Screen.Target.PixelHeight);
        Assert.All(Screen.Target.ReadPixels(), pixel => Assert.Equal(new Color32(255, 0, 0), pixel));
    }

    [DisplayFact]
    public void Recorded_draw_calls_match_real_ones()
    {
        Start(HostMode.None);
        Scene();
        Host.Step(0.1);
        string[] recorded = [.. ((RecordingDevice)Graphics.Device).Records.Select(Describe)];
        Host.Stop();

        Start(HostMode.Hidden);
        var device = new RecordingDevice(Graphics.Device);
        Graphics.Device = device;
        Scene();
        Host.Step(0.1);
        Assert.Equal(5, recorded.Length);
        Assert.Equal(recorded, device.Records.Select(Describe));

        // The picture must show the colours that follow from the recorded draw calls.
        var pixels = Screen.Target.ReadPixels();
        var checkedPoints = 0;
        for (var y = 20; y < Screen.Height; y += 60)
        {
            for (var x = 20; x < Screen.Width; x += 60)
            {
                if (Expected(device.Records, x, y) is not { } expected)
                    continue;
                checkedPoints++;
                Assert.Equal(expected, pixels[y * Screen.Width + x]);
            }
        }
        Assert.InRange(checkedPoints, 50, int.MaxValue);
        Assert.Empty(logged);
    }

    [DisplayFact]
    public void Every_pass_of_every_shader_compiles_with_every_keyword()
    {
        Start(HostMode.Hidden);
        var target = new RenderTarget(4, 4);
        var shaders = Content.LoadAll<Shader>("Shaders").FindAll(shader => shader.PassCount > 0);
        Assert.InRange(shaders.Count, 30, int.MaxValue);
        foreach (var shader in shaders)
        {
            foreach (var keyword in shader.Source.KeywordGroups.SelectMany(group => group.Names).Append(""))
            {
                var material = new Material(shader);
                if (keyword != "")
                    material.EnableKeyword(keyword);
                for (var pass = 0; pass < shader.PassCount; pass++)
                    Graphics.Blit(BuiltIn.White, target, material, pass);
            }
        }
        Assert.Empty(logged);
    }

    [DisplayFact]
    public void Invalid_shader_is_reported_once_and_drawn_in_magenta()
    {
        Start(HostMode.Hidden);
        var shader = new Shader(ShaderParser.Parse("""
            shader "Test/Faulty"
            @vertex
            in vec3 aPosition;
            void main() { gl_Position = vec4(aPosition, 1.0); }
            @fragment
            void main() { nonsense; }
            """, "Faulty.glsl"));
        var target = new RenderTarget(4, 4);
        var material = new Material(shader);
        Graphics.Blit(BuiltIn.White, target, material);
        Graphics.Blit(BuiltIn.White, target, material);
        Assert.Equal(new Color32(255, 0, 255), target.ReadPixels()[5]);
        Assert.Contains("Faulty.glsl", Assert.Single(logged));
    }

    [DisplayFact]
    public void Drawing_a_frame_allocates_nothing_in_steady_state()
    {
        Start(HostMode.Hidden);
        Scene();
        var part = new GraphicsPart();
        Assert.Equal(0, Garbage.Of(() => Frames(20)));

        void Frames(int count)
        {
            for (var i = 0; i < count; i++)
            {
                part.Render();
                part.Present();
            }
        }
    }

    [DisplayFact]
    public void Pictures_are_drawn_upright_and_sheets_repeat_their_edge_pixels()
    {
        Start(HostMode.Hidden, "Art/A.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="10" height="20">
              <rect width="10" height="10" fill="#ff0000"/><rect y="10" width="10" height="10" fill="#0000ff"/>
            </svg>
            """, "Sheet.xml", """<Sheet folder="Art"><Picture name="A" border="1 2 3 4"/></Sheet>""");
        var texture = Content.Load<Texture>("Art/A")!;
        var target = new RenderTarget(20, 40);
        Graphics.Blit(texture, target);
        var pixels = target.ReadPixels();
        Assert.Equal((new Color32(0, 0, 255), new Color32(255, 0, 0)), (pixels[0], pixels[^1]));

        var sheet = Content.Load<Sheet>("Sheet")!;
        var picture = Assert.Single(sheet.Pictures);
        Assert.Equal((10, 20, 1, 2, 3, 4),
            (picture.Width, picture.Height, picture.BorderLeft, picture.BorderTop, picture.BorderRight, picture.BorderBottom));
        var top = sheet.Texture.Height - picture.Y;
        var sheetPixels = sheet.Texture.Pixels;
        Assert.Equal(new Color32(255, 0, 0), sheetPixels[top * sheet.Texture.Width + picture.X - 1]);
        Assert.Equal(new Color32(0, 0, 255), sheetPixels[(top - picture.Height) * sheet.Texture.Width + picture.X]);
    }

    [DisplayTheory]
    [InlineData(1f, 1f, 0)]
    [InlineData(0.5f, 1f, 128)]
    [InlineData(1f, 0.25f, 191)]
    [InlineData(0f, 1f, 255)]
    public void Fading_object_is_transparent_as_a_whole(float alpha, float colorAlpha, int shining)
    {
        Start(HostMode.Hidden);
        new SceneObject("Camera").AddComponent<Camera>().BackgroundColor = Color.Black;
        var surface = Shader.Find("PBR/PBR")!;
        var fading = new Material(surface) { Color = Color.Black.WithAlpha(colorAlpha) };
        var wall = new Material(surface) { Color = Color.Black };
        wall.SetColor("_EmissionColor", Color.Green);
        // The farther of the two faces is drawn first. It must not darken the wall a second time.
        Sheets(fading, 3, 2).Properties = new PropertyBlock();
        Renderer.Active[^1].Properties!.SetFloat(ShaderProperty.Alpha, alpha);
        Sheets(wall, 5);

        Host.Step(0.1);

        Assert.InRange(
            Screen.Target.ReadPixels()[Screen.Height / 2 * Screen.Width + Screen.Width / 2].g, shining - 1, shining + 1);
        Assert.Empty(logged);

        static MeshRenderer Sheets(Material material, params float[] depths)
        {
            var renderer = new SceneObject("Sheets").AddComponent<MeshRenderer>();
            renderer.SharedMesh = new Mesh();
            renderer.SharedMaterial = material;
            renderer.SharedMesh.SetPositions(
                [.. depths.SelectMany(z => new Vector3[] { new(-1, -1, z), new(0, 1, z), new(1, -1, z) })]);
            renderer.SharedMesh.SetNormals([.. Enumerable.Repeat(Vector3.Back, depths.Length * 3)]);
            renderer.SharedMesh.SetTriangles([.. Enumerable.Range(0, depths.Length * 3)]);
            renderer.SharedMesh.RecalculateBounds();
            return renderer;
        }
    }

    private void Start(HostMode mode, params string[] files)
    {
        var folder = Repository.Content;
        if (files.Length > 0)
        {
            folder = scratch.FullName;
            for (var i = 0; i < files.Length; i += 2)
            {
                var path = Path.Combine(folder, files[i]);
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                File.WriteAllText(path, files[i + 1]);
            }
        }
        Host.Start(
            new HostOptions
            {
                Mode = mode,
                Width = 1200,
                Height = 800,
                ManualClock = true,
                FirstScene = "",
                ContentFolder = folder,
            }, () => { });
    }

    /// <summary>Creates overlapping quads that differ in everything that affects the drawing order.</summary>
    private static void Scene()
    {
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        camera.Orthographic = true;
        camera.OrthographicSize = 3;
        camera.BackgroundColor = Color.Black;
        camera.CullingMask = 1;
        var shader = Shader.Find("Vorhale/GUI/Unified")!;
        Quad("red", new(-1, 0, 0), new Color32(255, 0, 0), 3001);
        Quad("green", new(0, 0.5f, 0), new Color32(0, 255, 0), 3000);
        Quad("blue, far", new(1, -0.5f, 5), new Color32(0, 0, 255), 3001);
        Quad("white, sorted last", new(-2, -1, 0), new Color32(255, 255, 255), 2000).SortingOrder = 1;
        Quad("yellow, mirrored", new(2, 1, 0), new Color32(255, 255, 0), 3002).Transform.LocalScale = new Vector3(-1, 1, 1);
        Quad("unseen layer", new(0, 0, 0), new Color32(9, 9, 9), 4000).SceneObject.Layer = 3;
        Quad("out of sight", new(30, 0, 0), new Color32(9, 9, 9), 4000);

        MeshRenderer Quad(string name, Vector3 position, Color32 color, int queue)
        {
            var mesh = new Mesh();
            mesh.SetPositions([new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)]);
            mesh.SetColors([color, color, color, color]);
            mesh.SetTriangles([0, 1, 2, 2, 3, 0]);
            mesh.RecalculateBounds();
            var renderer = new SceneObject(name).AddComponent<MeshRenderer>();
            renderer.Transform.Position = position;
            renderer.SharedMesh = mesh;
            renderer.SharedMaterial = new Material(shader) { RenderQueue = queue };
            return renderer;
        }
    }

    private static string Describe(DrawRecord record) =>
        $"{record.Renderer!.Name} {record.Variant} {record.Pass} {record.ObjectToWorld} {record.ViewProjection}";

    /// <summary>
    /// Returns the colour of the last quad that covers the middle of the pixel, or null if an edge is too close.
    /// </summary>
    private static Color32? Expected(IReadOnlyList<DrawRecord> records, int x, int y)
    {
        var color = new Color32(0, 0, 0);
        foreach (var record in records)
        {
            var matrix = record.ViewProjection * record.ObjectToWorld;
            var a = ToPixels(matrix.ProjectedPoint(record.Mesh.Positions[0]));
            var b = ToPixels(matrix.ProjectedPoint(record.Mesh.Positions[2]));
            var inside = MathF.Min(
                MathF.Min(x + 0.5f - MathF.Min(a.x, b.x), MathF.Max(a.x, b.x) - x - 0.5f),
                MathF.Min(y + 0.5f - MathF.Min(a.y, b.y), MathF.Max(a.y, b.y) - y - 0.5f));
            if (MathF.Abs(inside) < 1)
                return null;
            if (inside > 0)
                color = record.Mesh.Colors[0];
        }
        return color;

        static Vector3 ToPixels(Vector3 p) => new((p.x + 1) / 2 * Screen.Width, (p.y + 1) / 2 * Screen.Height);
    }
}
