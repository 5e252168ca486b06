/*
 * Draws a texture through a material that is either assigned or generated on first use. The
 * material getter, GenerateMaterial and the Shader getter depend on each other, and mCreatingMat
 * keeps them from calling each other endlessly. Changes go straight to the draw call if this
 * widget is alone in it, otherwise the panel or widget is marked for an update. CalculateUV
 * derives the texture coordinates from mRect and needs mSprite to be set.
 */
namespace Gloamcraft.Framework;

/// <summary>Draws a rectangle of a texture with its own material, which is created when none is set.</summary>
public partial class UITexture : UIImageWidget
{
    private static readonly int GrayFactorID = ShaderProperty.Id("_GrayFactor");

    [Authored] private Rect mRect = new(0f, 0f, 1f, 1f);
    [Authored] private Shader? mShader;
    [Authored] private Texture? mTexture;
    [Authored] private TextureData? textureData;
    [Authored] private Material? mMaterial;
    [Authored] private UISpriteData? spriteData;
    private bool mCreatingMat;
    private Material? mDynamicMat;
    /// <summary>
    /// Null means that the value has to be determined again from the shader's name.
    /// </summary>
    private bool? mPMA;
    [Authored] private float grayOutFactor;

    public override Material? material
    {
        get
        {
            if (mMaterial.Alive())
                return mMaterial;
            // While a material is being generated, a nested call gets the current value, possibly
            // null, instead of starting a second generation.
            if (mDynamicMat.Alive() || mCreatingMat)
                return mDynamicMat;
            mCreatingMat = true;
            try
            {
                return mDynamicMat = GenerateMaterial();
            }
            finally
            {
                mCreatingMat = false;
            }
        }

        set
        {
            if (ReferenceEquals(value, mMaterial))
                return;
            Cleanup();
            mMaterial = value;
            mPMA = null;
            // A draw call with several widgets can't take over the material of one of them, so the
            // panel has to be rebuilt.
            if (value.Alive() && IsAlone)
                drawCall!.SetMaterial(value);
            else if (!value.Alive() || IsDrawable)
                panel.OrNull()?.SetDirty();
        }
    }

    public override Texture? mainTexture
    {
        get => mMaterial.Alive() ? mMaterial.MainTexture : mTexture;
        set
        {
            // Reading the material generates it if necessary. If there is none even then, the
            // texture isn't stored.
            if (material is not { } target)
                return;
            mTexture = value;
            target.MainTexture = value;
            if (IsAlone)
            {
                drawCall!.mainTexture = value;
                MarkAsChanged(true);
            }
            else if (IsDrawable)
            {
                panel.OrNull()?.SetDirty();
            }
            else
            {
                // Nothing was drawn so far, and this may have changed.
                MarkAsChanged(true);
            }
        }
    }

    public Shader? Shader
    {
        get
        {
            if (mShader.Alive())
                return mShader;
            // Outside of generation, reading the material can run GenerateMaterial, which comes
            // back here with mCreatingMat set and then picks the required or the default shader.
            return mShader = (mCreatingMat ? null : material?.Shader) ?? HardcodedShader ?? GUIShader.VorhaleUnified.EngineShader;
        }

        set
        {
            if (ReferenceEquals(value, mShader))
                return;
            // Stored before the material is read, so that a material generated by that read
            // already uses it. mPMA is cleared afterwards because GenerateMaterial sets it.
            mShader = value;
            if (value.Alive() && material is { } target)
                target.Shader = value;
            mPMA = null;
            MarkAsChanged(true);
        }
    }

    public TextureData? TextureData
    {
        get => textureData;
        set
        {
            if (ReferenceEquals(value, textureData))
                return;
            textureData = value;
            // Setting null keeps the texture that is shown.
            if (value.Alive())
                mainTexture = value.Texture;
        }
    }

    /// <summary>The visible part of the texture in texture coordinates.</summary>
    public Rect uvRect
    {
        get => mRect;
        set
        {
            if (value.Equals(mRect))
                return;
            mRect = value;
            MarkAsChanged(true);
        }
    }

    /// <summary>0 means normal colours.</summary>
    public float GrayOutFactor
    {
        get => grayOutFactor;
        set
        {
            if (value == grayOutFactor)
                return;
            grayOutFactor = value;
            material?.SetFloat(GrayFactorID, value);
            // The draw call's material can be a separate object, so it gets the value as well.
            if (drawCall.Alive() && drawCall.UseGrayout)
                drawCall.Material!.SetFloat(GrayFactorID, value);
        }
    }

    public bool HasDynamicMaterial => mDynamicMat.Alive();

    /// <summary>Subclasses can require a certain shader.</summary>
    public virtual Shader? HardcodedShader => null;

    public override bool UsePremultipliedAlpha => mPMA ??= material?.Shader.Name.Contains("Premultiplied") == true;

    /// <summary>Whether the draw call contains only this widget, so that its material can be changed directly.</summary>
    private bool IsAlone => drawCall.Alive() && drawCall.NumberOfWidgets == 1;

    public override UISpriteData? GetSpriteData() => textureData.Alive() ? textureData.SpriteData : spriteData;

    public override void CalculateUV()
    {
        if (mainTexture is not { } texture || mSprite is not { } sprite)
            return;
        // For a texture of 256 x 128 and an mRect with x 0.5, y 0, width 0.5 and height 1, this is
        // x 128, y 0 and a size of 128 x 128.
        var pixels = new Rect(
            texture.Width * mRect.x, texture.Height * mRect.y, texture.Width * mRect.width, texture.Height * mRect.height);
        mInnerUV = WithoutBorders(pixels);
        VelkMath.ConvertToTexCoords(ref mInnerUV, texture.Width, texture.Height);
        mOuterUV = mRect;
        // Changes the object that mSprite refers to, so other holders of it see the new rectangle.
        // Fractions of a pixel are cut off here, but not in the texture coordinates.
        sprite.x = (int)pixels.x;
        sprite.y = (int)pixels.y;
        sprite.width = (int)pixels.width;
        sprite.height = (int)pixels.height;
    }

    protected virtual Material? GenerateMaterial()
    {
        Cleanup();
        if (Shader is not { } shader)
            return null;
        var generated = new Material(shader) { MainTexture = mTexture };
        // The GrayOutFactor setter only reached the material of its time, so a new one needs the
        // value again.
        if (grayOutFactor != 0f)
            generated.SetFloat(GrayFactorID, grayOutFactor);
        mPMA = false;
        return generated;
    }

    protected void Cleanup()
    {
        // Only the generated material is destroyed; an assigned mMaterial is left alone.
        VelkTools.Destroy(mDynamicMat);
        mDynamicMat = null;
    }

    protected override void OnAwake() => InitTexture();

    protected override void OnAwakeEditMode() => InitTexture();

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Cleanup();
    }

    private void InitTexture()
    {
        // The template's material is shared by all instances, so it is copied.
        if (mMaterial.Alive() && NApplication.IsPlaying)
            mMaterial = new Material(mMaterial);
        else if (mTexture.Alive())
            mainTexture = mTexture;
        // Comes last so that the texture data wins over mTexture. The TextureData setter would
        // return early for the same object.
        if (textureData.Alive())
            mainTexture = textureData.Texture;
    }
}
