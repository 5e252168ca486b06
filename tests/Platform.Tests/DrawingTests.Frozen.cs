using System.Linq;

namespace Gloamcraft.Platform.Tests;

public sealed partial class DrawingTests
{
    /// <summary>The size of a pixel in the scene below: the camera shows eight units on 800 pixels.</summary>
    private const float Pixel = 0.01f;

    [DisplayFact]
    public void Cached_scenery_looks_the_same_and_is_redrawn_only_after_changes()
    {
        Start(HostMode.Hidden);
        var device = new RecordingDevice(Graphics.Device);
        Graphics.Device = device;
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        camera.Orthographic = true;
        camera.OrthographicSize = 4;
        var wall = Box<StillRenderer>(Vector3.Zero, Color.White);
        // One box is behind the wall and one is in front of it, so the stored picture must include its depth.
        Box<MeshRenderer>(new Vector3(1, 1, 3), new Color(1, 0, 0, 1));
        Box<MeshRenderer>(new Vector3(-1, -1, -3), new Color(0, 0, 1, 1));
        (string Change, Action Make, bool IsDrawn)[] frames =
        [
            ("at rest", () => { }, false),
            ("the camera trembles", () => camera.Transform.Position += new Vector3(7, -4) * Pixel, false),
            ("the camera moves away", () => camera.Transform.Position += Vector3.Right, true),
            ("the camera looks closer", () => camera.OrthographicSize = 2, true),
            ("the wall moves", () => wall.Transform.Position += Vector3.Up, true),
            ("the screen shrinks", () => Screen.SetHeight(400), true),
        ];
        try
        {
            foreach (var (change, make, isDrawn) in frames)
            {
                Quality.FreezesScenery = true;
                for (var frame = 0; frame < 3; frame++)
                    Host.Step(0.1);
                make();
                var frozen = Picture();
                Assert.True(isDrawn == device.Records.Any(record => record.Renderer == wall), change);
                Quality.FreezesScenery = false;
                Assert.True(frozen.SequenceEqual(Picture()), change);
            }
        }
        finally
        {
            Quality.FreezesScenery = false;
        }

        static Color32[] Picture()
        {
            Host.Step(0.1);
            return Screen.Target.ReadPixels();
        }
    }

    private static T Box<T>(Vector3 place, Color color) where T : MeshRenderer
    {
        var box = new SceneObject("Box").AddComponent<T>();
        box.Transform.Position = place;
        box.Transform.LocalScale = Vector3.One * 10;
        box.SharedMesh = Content.Load<Mesh>("ArtPrefabs/Meshes/PreloaderQuad");
        box.SharedMaterial = new Material(Shader.Find("PBR/Figure")!);
        box.SharedMaterial.SetColor("_EmissionColor", color);
        return box;
    }

    private sealed class StillRenderer : MeshRenderer
    {
        internal override bool IsStatic => true;
    }
}
