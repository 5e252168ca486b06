using System.Diagnostics;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Measures the drawing of ten figures in the game's light at each quality level, and how much time merging props into one mesh
/// saves. It needs a display. A virtual one shows the cost of software rendering.
/// </summary>
internal static class PictureBenchmark
{
    private const int Frames = 120;

    private static readonly (string Name, QualitySetup Setup)[] Levels =
    [
        ("lowest", new QualitySetup { Shadows = "None", MSAA = 0, MaxLights = 0, Specular = false, TextureQuality = 1 }),
        ("middle", new QualitySetup { Shadows = "RealTimeShadows", MSAA = 0, ShadowTextureSize = 512 }),
        ("highest", new QualitySetup { Shadows = "RealTimeShadows", MSAA = 4, ShadowTextureSize = 2048 }),
    ];

    public static void Run()
    {
        using var host = TestHost.Start(HostMode.Hidden, start: ClientProgram.Start);
        host.Load("Figures");
        foreach (var (name, setup) in Levels)
        {
            setup.Apply();
            QualityController.SetBloom(name != "lowest");
            Console.WriteLine($"{name}: {Measure(host):0.0} ms a frame");
        }

        // Use the lowest quality, so that the cost of each mesh is not hidden by that of its pixels.
        Levels[0].Setup.Apply();
        QualityController.SetBloom(false);
        var props = new SceneObject("Props");
        var stone = Content.Load<SceneObject>("Showrooms/Stone")!;
        for (var i = 0; i < 3000; i++)
            Content.Clone(stone, props.Transform).Transform.Position = new Vector3(i % 100 * 0.2f - 10, 0, i / 100 * 0.25f - 2);
        var single = Measure(host);
        StaticRegion.BatchStatic(props);
        Console.WriteLine($"3,000 props: {single:0.0} ms a frame, {Measure(host):0.0} ms when merged");
    }

    private static double Measure(TestHost host)
    {
        host.Step(frames: 20);
        _ = Screen.Target.ReadPixels();
        var watch = Stopwatch.StartNew();
        host.Step(frames: Frames);
        // The device draws asynchronously. Reading pixels waits until the last picture is finished.
        _ = Screen.Target.ReadPixels();
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}
