/*
 * Renders the scene with the figures at three quality settings, saves each picture, and decides
 * from the brightness of two points on the ground whether a shadow was cast.
 */
using System.IO;

namespace Gloamcraft.Client.Tests;

public class ShowroomTests
{
    /// <summary>
    /// Pixels in the rendered picture, with y counted from the top. They fit this scene and window
    /// size only.
    /// </summary>
    private const int ShadeX = 862, SunX = 800, GroundY = 498;

    [DisplayTheory]
    [InlineData("NoShadows", 0, false)]
    [InlineData("RealTimeShadows", 0, true)]
    [InlineData("RealTimeShadows", 4, true)]
    public void Figures_are_lit_and_cast_shadows_as_the_quality_says(string shadows, int samples, bool hasShadows)
    {
        using var host = TestHost.Start(HostMode.Hidden, start: ClientProgram.Start, content: Repository.Content);
        host.Load("Figures");
        new QualitySetup { Shadows = shadows, MSAA = samples }.Apply();
        QualityController.SetBloom(false);
        host.Step(frames: 30);
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "Scenes"));
        host.Save(Path.Combine(folder.FullName, $"Figures-{shadows}-{samples}.png"));
        // Compare the ground in the shadow of the largest figure with the sunlit ground beside it.
        var pixels = Screen.Target.ReadPixels();
        // The rows are stored from the bottom up, so y is turned around.
        int Light(int x, int y) => pixels[(Screen.Height - 1 - y) * Screen.Width + x].g;
        // Ground counts as shaded below 80 percent of the sunlit green: with 200 in the sun, below
        // 160.
        Assert.Equal(hasShadows, Light(ShadeX, GroundY) < Light(SunX, GroundY) * 0.8f);
        // Quality settings outlast the host, so the defaults are applied again.
        new QualitySetup().Apply();
    }
}
