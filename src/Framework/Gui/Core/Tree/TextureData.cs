namespace Gloamcraft.Framework;

/// <summary>A texture and the part of it that is used.</summary>
public sealed class TextureData : SceneBehaviourProxy
{
    [Authored] private Texture? texture;
    [Authored] private UISpriteData? spriteData;

    public Texture? Texture
    {
        get => texture;
        set => texture = value;
    }

    public UISpriteData? SpriteData
    {
        get => spriteData;
        set => spriteData = value;
    }
}
