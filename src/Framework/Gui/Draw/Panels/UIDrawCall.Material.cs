namespace Gloamcraft.Framework;

/// <summary>
/// The draw call's own copy of the material, and the values that the panel sets. A value is only written when it changes.
/// </summary>
public partial class UIDrawCall
{
    public const string ColorOverShaderKeyword = "COLOR_OVER_ON";

    private const float HardEdge = 1000f;

    /// <summary>Indexed by the clipping mode.</summary>
    public static readonly string[] ClippingShaderKeywords =
        ["GUI_CLIP_OFF", "GUI_CLIP_OFF", "GUI_CLIP_ALPHA", "GUI_CLIP_SOFT", "GUI_CLIP_DISCARD"];

    private static readonly int GrayFactorID = ShaderProperty.Id("_GrayFactor");
    private static readonly int AlphaID = ShaderProperty.Id("_Alpha");
    private static readonly int ClipSharpnessID = ShaderProperty.Id("_ClipSharpness");

    private bool lastColorOverEnabled;
    private Clipping lastClipping;
    private Vector4 lastClipRange;
    private Vector2 lastClipSoft;
    private bool useGrayOut;

    /// <summary>The material of the widgets.</summary>
    public Material? SharedMaterial => mSharedMat;

    /// <summary>The draw call's own copy of the material.</summary>
    public Material? Material => mMat;

    /// <summary>Whether the shader can draw in greyscale.</summary>
    public bool UseGrayout => useGrayOut;
    public bool isClipped => lastClipping != Clipping.None;

    public Texture? mainTexture
    {
        get => mMat.OrNull()?.MainTexture;
        set
        {
            if (mMat.Alive())
                mMat.MainTexture = value;
        }
    }

    public void SetMaterial(Material material)
    {
        mSharedMat = material;
        RebuildMaterial();
        UpdateMaterials();
    }

    public void RebuildMaterial()
    {
        Destroy(mMat);
        mMat = null;
        if (!mSharedMat.Alive())
            return;
        mMat = new Material(mSharedMat) { RenderQueue = mRenderQueue + FirstRenderQueue };
        useGrayOut = mMat.HasProperty(GrayFactorID);
        WriteValuesInForce();
    }

    public void UpdateMaterials()
    {
        if (!mMat.Alive())
            RebuildMaterial();
        if (!ReferenceEquals(mRen.SharedMaterial, mMat))
            mRen.SharedMaterial = mMat;
        if (!panel.Alive() || !mMat.Alive())
            return;
        UpdateAlpha(panel.Alpha);
        UpdateClippingKeyword(panel.ActualClippingType);
        UpdateClipRange(panel.DrawCallClipping);
        UpdateClipSoftness(panel.ClippingSoftness);
    }

    public void UpdateAlpha(float alpha) => mMat.OrNull()?.SetFloat(AlphaID, alpha);

    public void UpdateClippingKeyword(Clipping clipping)
    {
        if (clipping == lastClipping)
            return;
        lastClipping = clipping;
        WriteClippingKeyword();
    }

    /// <summary>The centre and half the size of the clipping area, in the panel's units.</summary>
    public void UpdateClipRange(Vector4 range)
    {
        if (range.Equals(lastClipRange))
            return;
        lastClipRange = range;
        WriteClipRange();
    }

    public void UpdateClipSoftness(Vector2 softness)
    {
        if (softness.Equals(lastClipSoft))
            return;
        lastClipSoft = softness;
        WriteClipSoftness();
    }

    public void UpdateColorOverEnabled(bool on)
    {
        if (on == lastColorOverEnabled)
            return;
        lastColorOverEnabled = on;
        WriteColorOver();
    }

    /// <summary>Writes all current values to a new copy of the material.</summary>
    private void WriteValuesInForce()
    {
        if (lastClipping != Clipping.None)
            WriteClippingKeyword();
        if (!lastClipRange.Equals(default))
            WriteClipRange();
        if (!lastClipSoft.Equals(default))
            WriteClipSoftness();
        if (lastColorOverEnabled)
            WriteColorOver();
    }

    private void WriteClippingKeyword()
    {
        for (var i = ClippingShaderKeywords.Length - 1; i >= 0; i--)
        {
            if (i == (int)lastClipping)
                mMat.OrNull()?.EnableKeyword(ClippingShaderKeywords[i]);
            else
                mMat.OrNull()?.DisableKeyword(ClippingShaderKeywords[i]);
        }
    }

    /// <summary>
    /// Writes the clipping area as the scale and offset of the main texture. The shader gets coordinates between -1 and 1 inside
    /// the area.
    /// </summary>
    private void WriteClipRange()
    {
        if (!mMat.Alive())
            return;
        var range = lastClipRange.z == 0f || lastClipRange.w == 0f ? new Vector4(0f, 0f, 1f, 1f) : lastClipRange;
        mMat.MainTextureOffset = new Vector2(-range.x / range.z, -range.y / range.w);
        mMat.MainTextureScale = new Vector2(1f / range.z, 1f / range.w);
    }

    private void WriteClipSoftness() => mMat.OrNull()?.SetVector(ClipSharpnessID, new Vector4(
        lastClipSoft.x > 0f ? lastClipRange.z / lastClipSoft.x : HardEdge,
        lastClipSoft.y > 0f ? lastClipRange.w / lastClipSoft.y : HardEdge));

    private void WriteColorOver()
    {
        if (lastColorOverEnabled)
            mMat.OrNull()?.EnableKeyword(ColorOverShaderKeyword);
        else
            mMat.OrNull()?.DisableKeyword(ColorOverShaderKeyword);
    }
}
