namespace Gloamcraft.Client;

/// <summary>The sprites of one texture, by name.</summary>
public abstract partial class BaseAtlas : DataAsset
{
    [Authored] private protected List<UISpriteData> mSprites = [];
    [Authored] private protected float mPixelSize = 1f;
    [Authored] private protected string defaultSpriteName = "default";
    [Authored] private protected int atlasResolutionHeight = 800;

    [Shell] public virtual List<UISpriteData> spriteList { get => mSprites; set => mSprites = value; }
    [Shell] public virtual int AtlasResolutionHeight { get => atlasResolutionHeight; set => atlasResolutionHeight = value; }
    [Shell] public virtual float AtlasResolutionScale => DisplayChangeMonitor.ScreenHeight / (float)atlasResolutionHeight;

    /// <summary>The default sprite when there is none of that name.</summary>
    [Shell] public virtual UISpriteData? GetSprite(string? name) => null;
}

/// <summary>An atlas with the material that draws it. A reference atlas stands for its replacement.</summary>
public partial class UIAtlas : BaseAtlas
{
    public enum AtlasType
    {
        Normal = 0,
        Reference = 1,
    }

    [Authored] private protected Material? material;

    [Shell] public Material? spriteMaterial { get => material; set => material = value; }
    [Shell] public Texture? Texture => material?.MainTexture;
    [Shell] public float pixelSize { get => mPixelSize; set => mPixelSize = value; }
}
