namespace Gloamcraft.Framework;

/// <summary>Keeps the textures of a screen in memory, so that scrolling doesn't load them again.</summary>
public class TextureProviderLock
{
    private const int MostTextures = 150;

    private static readonly Action<Texture?> Ignore = static _ => { };

    private readonly HashSet<string> heldTextures = [];

    public void HoldOnTexture(string url)
    {
        if (heldTextures.Count < MostTextures && heldTextures.Add(url))
            TextureProvider.Instance.Acquire(url, Ignore);
    }

    public void Clear()
    {
        foreach (var url in heldTextures)
            TextureProvider.Instance.Release(url, Ignore);
        heldTextures.Clear();
    }
}
