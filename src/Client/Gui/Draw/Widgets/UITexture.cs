namespace Gloamcraft.Client;

/// <summary>Draws a rectangle of one texture, with a material of its own.</summary>
public partial class UITexture : UIImageWidget
{
    [Authored] private Rect mRect = new(0f, 0f, 1f, 1f);
    [Authored] private Shader? mShader;
    [Authored] private Texture? mTexture;
    [Authored] private TextureData? textureData;
    [Authored] private Material? mMaterial;
    [Authored] private UISpriteData? spriteData;
    [Authored] private float grayOutFactor;

    [Shell] public override Material? material { get => mMaterial; set => mMaterial = value; }
    [Shell] public override Texture? mainTexture { get => mTexture; set => mTexture = value; }
    [Shell] public Shader? Shader { get => mShader; set => mShader = value; }
    [Shell] public TextureData? TextureData { get => textureData; set => textureData = value; }
    [Shell] public Rect uvRect { get => mRect; set => mRect = value; }

    /// <summary>0 draws normally.</summary>
    [Shell] public float GrayOutFactor { get => grayOutFactor; set => grayOutFactor = value; }
    [Shell] public bool HasDynamicMaterial => false;
    [Shell] public virtual Shader? HardcodedShader => null;

    [Shell] protected virtual Material? GenerateMaterial() => null;

    public override UISpriteData? GetSpriteData() => textureData.Alive() ? textureData.SpriteData : spriteData;
}
