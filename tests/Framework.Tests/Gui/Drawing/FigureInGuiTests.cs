/*
 * Checks that 3D templates placed under a GUI group get the right size and the right light.
 * GuiStage supplies the root, and Step runs a frame before anything is measured. Size is read from
 * the figure's transform, light from the rendered pixels.
 */
using System.Linq;

namespace Gloamcraft.Framework.Tests;

public class FigureInGuiTests
{
    private const float FigureSize = 140;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Template_in_the_GUI_has_the_right_size_also_before_the_root_has_started(bool started)
    {
        using var stage = new GuiStage();
        var group = stage.Add<NComponent6D>(started ? stage.Root : NRootCreator.CreateNRoot(0, "Late"));
        var figure = group.InstantiateTemplate("ArtPrefabs/Rigs/Biped")!;
        stage.Step();

        // World scale times half the design height must be 1, so one GUI unit is 2 / MadeForHeight
        // world units, whichever root the group hangs on.
        Assert.Equal(1, figure.Transform.Scale.y * GuiSettings.Instance.MadeForHeight / 2, 3);
    }

    [DisplayFact]
    public void Wizard_in_the_GUI_is_lit_although_the_scene_is_dark()
    {
        using var stage = new GuiStage(HostMode.Hidden);
        Shader.SetGlobalColor("_DirectionalLightColor1", Color.Black);
        var group = stage.Add<NComponent6D>(stage.Root);
        group.MoveTo(400, 400);
        var wizard = group.InstantiateTemplate("ArtPrefabs/Characters/Wizards/Paragon")!.Transform;
        wizard.LocalRotation = Quaternion.FromAngles(0, 178, 0);
        wizard.LocalScale *= FigureSize;
        stage.Step();
        stage.Step();

        // Skin is only this bright if the lamp shines on it.
        Assert.True(Screen.Target.ReadPixels().Count(pixel =>
            pixel is { r: > 240, g: > 180 and < 235, b: > 130 and < 200 }) > 300);
        Assert.Empty(stage.Logged);
    }
}
