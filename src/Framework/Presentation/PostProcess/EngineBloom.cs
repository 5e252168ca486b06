namespace Gloamcraft.Framework;

/// <summary>Adds a glow around bright areas. It is disabled on slow devices.</summary>
public sealed partial class EngineBloom : SceneBehaviourProxy
{
    private const int CombinePass = 0, BrightPass = 1, SmallerPass = 2, LargerPass = 3;

    /// <summary>The largest texture has a quarter of the screen's width, and the smallest a sixty-fourth.</summary>
    private const int LargestShift = 2, Levels = 5;

    [Authored] private float threshold = 0.25f;
    [Authored] private float intensity = 0.75f;
    [Authored] private float blurSize = 1;

    /// <summary>The additional brightness of lamps and flames.</summary>
    [Authored] private float radiance = 0.8f;

    private readonly RenderTarget?[] levels = new RenderTarget?[Levels];
    private Material? fastBloomMaterial;

    protected override void EngineAwake()
    {
        base.EngineAwake();
        if (QualityController.Instance.AppliedSettings.ObjectDetailReduction > 0)
            EngineEnabled = false;
    }

    protected override void EngineEnable()
    {
        base.EngineEnable();
        if (Shader.Find("PostProcess/FastBloom") is not { } shader)
            return;
        fastBloomMaterial = new Material(shader);
        Shader.SetGlobalFloat("_Radiance", radiance);
    }

    protected override void EngineDisable()
    {
        base.EngineDisable();
        Shader.SetGlobalFloat("_Radiance", 0);
        DestroyNow(fastBloomMaterial);
        fastBloomMaterial = null;
        foreach (var level in levels)
            DestroyNow(level);
        Array.Clear(levels);
    }

    protected override void EngineImageFinished(RenderTarget source, RenderTarget output)
    {
        if (!fastBloomMaterial.Alive())
        {
            Graphics.Blit(source, output);
            return;
        }

        FitLevels(source);
        fastBloomMaterial.SetVector("_Parameter", new Vector4(blurSize * 0.5f, 0, threshold, intensity));
        SetLens(fastBloomMaterial);
        Graphics.Blit(source, levels[0], fastBloomMaterial, BrightPass);
        for (var i = 1; i < Levels; i++)
            Graphics.Blit(levels[i - 1]!, levels[i], fastBloomMaterial, SmallerPass);
        for (var i = Levels - 1; i > 0; i--)
            Graphics.Blit(levels[i]!, levels[i - 1], fastBloomMaterial, LargerPass);
        fastBloomMaterial.SetTexture("_Bloom", levels[0]);
        Graphics.Blit(source, output, fastBloomMaterial, CombinePass);
    }

    /// <summary>Resizes the textures when the size of the screen has changed.</summary>
    private void FitLevels(RenderTarget source)
    {
        for (var i = 0; i < Levels; i++)
        {
            var shift = LargestShift + i;
            var width = Math.Max(source.PixelWidth >> shift, 1);
            var height = Math.Max(source.PixelHeight >> shift, 1);
            var level = levels[i] ??= new RenderTarget(width, height, 0, "Bloom") { IsDeep = true };
            if (level.PixelWidth != width || level.PixelHeight != height)
                level.Resize(width, height, 0);
        }
    }
}
