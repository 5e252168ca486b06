namespace Gloamcraft.BattleView;

/// <summary>
/// Animation clips cannot change material values directly. They change these fields, which are then applied to a skinned mesh
/// of the view.
/// </summary>
public sealed class VfxMaterialSimulator : SubSpellViewBase, IVfxPoolObject
{
    private const string CutoutKeyword = "PBR_TRANSPARENT_CUTOUT_ON";

    [Authored] private string MeshRendererName = "";
    [Authored] private bool IsColorAnimated, IsCutOutAnimated, IsEmissionColorAnimated;
    [Authored] private bool IsAlphaAnimated, IsRimLightCoeffAnimated, IsRimLightColorAnimated;
    [Authored] private Color Color, EmissionColor, RimLightColor;
    [Authored] private float CutOut, Alpha, RimLightCoeff;
    [Authored] private Material? OverrideMaterial;

    private SkinnedRenderer? mainRenderer;
    private Material? originalMaterial;

    public void OnFetch() => ApplyOverride();

    public void OnRelease()
    {
        if (!mainRenderer.Alive() || !originalMaterial.Alive())
            return;
        mainRenderer.Properties?.Clear();
        mainRenderer.SharedMaterial = originalMaterial;
    }

    protected override void OnParentViewChanged()
    {
        mainRenderer = ParentView!.Transform.Descendant(MeshRendererName)?.SceneObject.GetComponent<SkinnedRenderer>();
        ApplyOverride();
    }

    protected override void EngineFieldsAnimated()
    {
        if (!mainRenderer.Alive())
            return;
        var values = mainRenderer.Overrides();
        if (IsColorAnimated)
            values.SetColor(ShaderParams.Color, Color);
        if (IsCutOutAnimated)
            values.SetFloat(ShaderParams.Cutout, CutOut);
        if (IsEmissionColorAnimated)
            values.SetColor(ShaderParams.EmissionColor, EmissionColor);
        if (IsAlphaAnimated)
            values.SetFloat(ShaderParams.Alpha, Alpha);
        if (IsRimLightCoeffAnimated)
            values.SetFloat(ShaderParams.RimLightCoeff, RimLightCoeff);
        if (IsRimLightColorAnimated)
            values.SetColor(ShaderParams.RimLightColor, RimLightColor);
    }

    private void ApplyOverride()
    {
        if (!mainRenderer.Alive() || !OverrideMaterial.Alive())
            return;
        if (IsCutOutAnimated)
            OverrideMaterial.EnableKeyword(CutoutKeyword);
        originalMaterial = mainRenderer.SharedMaterial;
        mainRenderer.SharedMaterial = OverrideMaterial;
    }
}
