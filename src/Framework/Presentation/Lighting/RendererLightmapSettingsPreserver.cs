namespace Gloamcraft.Framework;

/// <summary>Stores the renderer's area in the lightmap.</summary>
public sealed class RendererLightmapSettingsPreserver : SceneBehaviourProxy
{
    [Authored] private int originalLightmapIndex;
    [Authored] private Vector4 originalLightmapScaleOffset;

    public void SaveOriginalSettings()
    {
        if (GetComponent<Renderer>() is { } renderer)
        {
            originalLightmapIndex = renderer.LightmapIndex;
            originalLightmapScaleOffset = renderer.LightmapScaleOffset;
        }
    }

    public void LoadFromBackup()
    {
        if (GetComponent<Renderer>() is { } renderer)
        {
            renderer.LightmapIndex = originalLightmapIndex;
            renderer.LightmapScaleOffset = originalLightmapScaleOffset;
        }
    }
}
