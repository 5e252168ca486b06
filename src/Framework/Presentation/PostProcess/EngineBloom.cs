namespace Gloamcraft.Framework;

/// <summary>Bright places shine over their edges.</summary>
public sealed class EngineBloom : SceneBehaviourProxy
{
    private const int CombinePass = 0, BrightPass = 1, BlurDownPass = 4, BlurAcrossPass = 5;

    [Authored] private float threshold = 0.25f;
    [Authored] private float intensity = 0.75f;
    [Authored] private float blurSize = 1;

    private Material? fastBloomMaterial;
    private RenderTarget? renderTexture1;
    private RenderTarget? renderTexture2;

    protected override void EngineEnable()
    {
        base.EngineEnable();
        if (Shader.Find("PostProcess/FastBloom") is not { } shader)
            return;
        fastBloomMaterial = new Material(shader);
        renderTexture1 = new RenderTarget(Screen.Width / 4, Screen.Height / 4, 0, "Bloom");
        renderTexture2 = new RenderTarget(Screen.Width / 4, Screen.Height / 4, 0, "Bloom");
    }

    protected override void EngineDisable()
    {
        base.EngineDisable();
        foreach (var owned in new EngineObject?[] { fastBloomMaterial, renderTexture1, renderTexture2 })
        {
            if (owned.Alive())
                DestroyNow(owned);
        }
    }

    protected override void EngineImageFinished(RenderTarget source, RenderTarget output)
    {
        if (!fastBloomMaterial.Alive())
        {
            Graphics.Blit(source, output);
            return;
        }

        fastBloomMaterial.SetVector("_Parameter", new Vector4(blurSize * 0.5f, 0, threshold, intensity));
        Graphics.Blit(source, renderTexture1, fastBloomMaterial, BrightPass);
        Graphics.Blit(renderTexture1!, renderTexture2, fastBloomMaterial, BlurDownPass);
        Graphics.Blit(renderTexture2!, renderTexture1, fastBloomMaterial, BlurAcrossPass);
        fastBloomMaterial.SetTexture("_Bloom", renderTexture1);
        Graphics.Blit(source, output, fastBloomMaterial, CombinePass);
    }
}
