namespace Gloamcraft.Framework;

/// <summary>Ids of shader properties that effects change in every frame.</summary>
public static class ShaderParams
{
    public static readonly int Alpha = ShaderProperty.Id("_Alpha");
    public static readonly int Color = ShaderProperty.Id("_Color");
    public static readonly int ProgressVector = ShaderProperty.Id("_ProgressVector");
    public static readonly int MainTex = ShaderProperty.Id("_MainTex");
    public static readonly int Sheet = ShaderProperty.Id("_SheetParams");
    public static readonly int Scroll = ShaderProperty.Id("_Scroll");
    public static readonly int Cutout = ShaderProperty.Id("_CutoutThreshold");
    public static readonly int EmissionColor = ShaderProperty.Id("_EmissionColor");
    public static readonly int Scale = ShaderProperty.Id("_Scale");
    public static readonly int RimLightCoeff = ShaderProperty.Id("_RimLightCoeff");
    public static readonly int RimLightColor = ShaderProperty.Id("_RimLightColor");
    public static readonly int AdditiveColor = ShaderProperty.Id("_AdditiveColor");
}
