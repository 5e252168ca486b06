namespace Gloamcraft.Framework;

/// <summary>Sets a lightmap for all shaders.</summary>
public sealed class LightmapScript : SceneBehaviourProxy
{
    public const string LightmapParam = "_PBRLightmap";

    [Authored] private Texture? lightmap;

    public void SetLightmap()
    {
        if (lightmap.Alive())
            Shader.SetGlobalTexture(LightmapParam, lightmap);
    }

    protected override void EngineEnable()
    {
        base.EngineEnable();
        SetLightmap();
    }
}
