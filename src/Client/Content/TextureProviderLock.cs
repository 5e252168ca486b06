namespace Gloamcraft.Client;

/// <summary>Holds remote textures for a screen, so that scrolling back and forth loads none twice.</summary>
[Shell]
public partial class TextureProviderLock
{
    [Shell]
    public void HoldOnTexture(string url)
    {
    }

    [Shell]
    public void Clear()
    {
    }
}
