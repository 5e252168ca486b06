namespace Gloamcraft.Framework;

/// <summary>Remembers where in the lightmap a renderer has its place.</summary>
public sealed class RendererLightmapSettingsPreserver : SceneBehaviourProxy
{
    [Authored] private int originalLightmapIndex;
    [Authored] private Vector4 originalLightmapScaleOffset;

    public void SaveOriginalSettings()
    {
        if (GetComponent<Renderer>() is { } renderer)
            (originalLightmapIndex, originalLightmapScaleOffset) = (renderer.LightmapIndex, renderer.LightmapScaleOffset);
    }

    public void LoadFromBackup()
    {
        if (GetComponent<Renderer>() is { } renderer)
            (renderer.LightmapIndex, renderer.LightmapScaleOffset) = (originalLightmapIndex, originalLightmapScaleOffset);
    }
}
