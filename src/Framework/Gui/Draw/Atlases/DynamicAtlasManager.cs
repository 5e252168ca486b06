namespace Gloamcraft.Framework;

/// <summary>Provides the run-time atlases by name.</summary>
public class DynamicAtlasManager : GenericSingleton<DynamicAtlasManager>
{
    private readonly Dictionary<string, DynamicAtlas> atlasDictionary = [];

    protected DynamicAtlasManager() => NEngineEvents.ApplicationQuitDelegate.Subscribe(Shutdown);

    public void Add(DynamicAtlas atlas) => atlasDictionary[atlas.AtlasName] = atlas;

    public DynamicAtlas? GetAtlasByName(string? name) =>
        string.IsNullOrWhiteSpace(name) ? null : atlasDictionary.GetValueOrDefault(name);

    /// <summary>Sets the size of an atlas that is still empty, so that the given number of textures fits.</summary>
    public void ChangeGridAtlasSize(string atlasName, int maximumNumberOfTextures, Vector2 textureSize, float maximumAtlasWidth)
    {
        if (GetAtlasByName(atlasName) is GridAtlas grid)
        {
            grid.ChangeSize(
                GridAtlas.GetMinimumTextureSize(maximumNumberOfTextures, textureSize, maximumAtlasWidth), textureSize);
        }
    }

    private void Shutdown()
    {
        foreach (var atlas in atlasDictionary.Values)
            atlas.Destroy();
    }
}
