/*
 * Covers the shadow mode, the render size, the shader keywords and the light limit. Apart from the
 * two parsing tests, each test calls the static QualityController, steps a stage where the change
 * needs frames, and reads the effect from the screen, the camera, a material or the applied
 * keywords. The keyword and light tests finish by switching their setting back on, because it does
 * not belong to the stage.
 */
namespace Gloamcraft.Framework.Tests;

public class QualityTests
{
    /// <summary>
    /// ParseShadows replaces the text with the name of a mode. Case does not matter, as "f" shows,
    /// and a null or empty text means no shadows.
    /// </summary>
    [Theory]
    [InlineData("Realtime", "RealTimeShadows")]
    [InlineData("f", "FakeShadows")]
    [InlineData("none", "NoShadows")]
    [InlineData("", "NoShadows")]
    [InlineData(null, "NoShadows")]
    public void Shadow_setting_is_parsed_by_its_first_letter(string? text, string mode)
    {
        var setup = new QualitySetup { Shadows = text };
        setup.ParseShadows();
        Assert.Equal(mode, setup.Shadows);
    }

    [Fact]
    public void Battle_can_be_rendered_smaller_and_cameras_pause_while_the_size_changes()
    {
        using var stage = new GuiStage(width: 1920, height: 1080);
        // The argument is a height, and the width follows from the window's shape: 1920 * 720 /
        // 1080 = 1280.
        Assert.Equal("Set resolution to 1280x720", QualityController.SetRenderSize(720));
        Assert.Equal((1280, 720), (Screen.Width, Screen.Height));
        // An empty culling mask makes the camera draw nothing during the change. Three frames
        // later it must be back.
        Assert.Equal(0, stage.Camera.CullingMask);
        stage.Step();
        stage.Step();
        stage.Step();
        Assert.NotEqual(0, stage.Camera.CullingMask);
        // A height above the window's is cut down to the window's 1080, while zero is refused with
        // an error text instead of an exception.
        Assert.Equal("Set resolution to 1920x1080", QualityController.SetRenderSize(10000));
        Assert.StartsWith("ERROR", QualityController.SetRenderSize(0));
    }

    [Fact]
    public void Cameras_resume_if_the_size_changes_again_during_their_pause()
    {
        using var stage = new GuiStage(width: 1920, height: 1080);
        var (clearFlags, cullingMask) = (stage.Camera.ClearFlags, stage.Camera.CullingMask);
        QualityController.SetRenderSize(720);
        stage.Step();
        // This change comes while the camera is still paused. If the paused values were saved as
        // the ones to restore, the camera would stay blank for good.
        QualityController.SetRenderSize(10000);
        for (var frame = 0; frame < 5; frame++)
            stage.Step();
        Assert.Equal((clearFlags, cullingMask), (stage.Camera.ClearFlags, stage.Camera.CullingMask));
    }

    [Fact]
    public void Reduced_render_size_is_kept_when_the_window_grows()
    {
        using var stage = new GuiStage(width: 1024, height: 576);
        // The window is only 576 high, so its own size is used for now. The wish for 720 must be
        // remembered, because it takes effect once the window has grown to 1080.
        Assert.Equal("Set resolution to 1024x576", QualityController.SetRenderSize(720));
        Window.Resize(1920, 1080);
        for (var frame = 0; frame < 20; frame++)
            stage.Step();
        Assert.Equal((1280, 720), (Screen.Width, Screen.Height));
    }

    [Fact]
    public void Forced_shader_keyword_applies_to_all_materials_until_it_is_released()
    {
        using var stage = new GuiStage();
        var shader = ShaderVariantManager.Instance.GetShaderCollection("PBR/PBR")!.SourceShader;
        var bumpy = shader.GenerateID(["PBR_USE_NORMALMAP", "PBR_CHARACTER"]);
        // The object stays inactive until its renderer has a material, so that PBRMaterial finds
        // the shader variant when it becomes active.
        var stone = new SceneObject("Stone") { Active = false };
        stone.AddComponent<MeshRenderer>().SharedMaterial =
            new Material(Shader.Find($"PBR/PBR/{bumpy:X}")!) { RenderQueue = 2100 };
        var material = stone.AddComponent<PBRMaterial>();
        stone.Active = true;
        Assert.Equal(bumpy, material.InitialShaderID);

        QualityController.EnableNormalmap(false);
        // Forcing the keyword off selects another variant with the _OFF keyword. The other keyword
        // and the render queue must survive the switch.
        Assert.Contains("PBR_USE_NORMALMAP_OFF", shader.GenerateKeywords(material.ShaderID));
        Assert.Contains("PBR_CHARACTER", shader.GenerateKeywords(material.ShaderID));
        Assert.Equal(2100, material.Material!.RenderQueue);
        QualityController.EnableNormalmap(true);
        Assert.Contains("PBR_USE_NORMALMAP", shader.GenerateKeywords(material.ShaderID));
        Assert.Empty(stage.Logged);
    }

    [Fact]
    public void Only_the_latest_light_is_used_and_a_limit_of_zero_disables_it()
    {
        using var stage = new GuiStage();
        QualityController.SetMaxLights(4);
        // A request for 4 lights still gives 1, so with two lights in the scene only the second
        // gets used.
        Assert.Equal(1, LightingManager.MaxLights);
        stage.Camera.SceneObject.AddComponent<LightingManager>();
        new SceneObject("First").AddComponent<DynamicPointLight>();
        var second = new SceneObject("Second").AddComponent<DynamicPointLight>();
        second.AffectDistance = 4;
        second.Transform.Position = new Vector3(7, 1, 2);
        stage.Step();
        // The first three components are the position and the last is the inverse of the distance:
        // 1 / 4 = 0.25.
        Assert.Equal(new Vector4(7, 1, 2, 0.25f), second.PositionParameter);
        Assert.Contains("PBR_LIGHTS_USE_1|", ShaderVariantManager.Instance.GetAppliedShaderKeywords());
        QualityController.SetMaxLights(0);
        stage.Step();
        Assert.Contains("PBR_LIGHTS_USE_0|", ShaderVariantManager.Instance.GetAppliedShaderKeywords());
        QualityController.SetMaxLights(4);
    }

    /// <summary>
    /// The number after the last slash is hexadecimal, so 1A is 26. Without a number the method
    /// returns false, the whole name and 0.
    /// </summary>
    [Theory]
    [InlineData("PBR/PBR", "PBR/PBR", 0ul)]
    [InlineData("PBR/PBR/1A", "PBR/PBR", 26ul)]
    public void Shader_variant_is_named_by_its_number(string name, string baseName, ulong variant)
    {
        Assert.Equal(variant != 0, ShaderVariantManager.GetNameAndVariant(name, out var found, out var id));
        Assert.Equal((baseName, variant), (found, id));
    }
}
