namespace Gloamcraft.Framework;

/// <summary>
/// Sets and gets the properties of the game's materials. If the shader has no such property, an error is logged and nothing
/// changes.
/// </summary>
public static partial class MaterialExtensions
{
    public const string MainTexturePropertyName = "_MainTex";
    public const string ColorPropertyName = "_Color";
    public const string BaseColorPropertyName = "_BaseColor";
    public const string BrightnessPropertyName = "_Brightness";
    public const string BumpMapPropertyName = "_BumpMap";
    public const string SpecularityPropertyName = "_Specularity";
    public const string ReflectionTexturePropertyName = "_ReflectionTex";
    public const string ReflectionStrengthPropertyName = "_ReflectionStrength";
    public const string MaskTexturePropertyName = "_Mask";

    public static bool HasMainTextureProperty(this Material material) => material.HasProperty(MainTexturePropertyName);
    public static bool HasColorProperty(this Material material) => material.HasProperty(ColorPropertyName);
    public static bool HasBaseColorProperty(this Material material) => material.HasProperty(BaseColorPropertyName);
    public static bool HasBrightnessProperty(this Material material) => material.HasProperty(BrightnessPropertyName);
    public static bool HasBumpmapProperty(this Material material) => material.HasProperty(BumpMapPropertyName);
    public static bool HasSpecularityProperty(this Material material) => material.HasProperty(SpecularityPropertyName);
    public static bool HasReflectionTextureProperty(this Material material) =>
        material.HasProperty(ReflectionTexturePropertyName);
    public static bool HasReflectionStrengthProperty(this Material material) =>
        material.HasProperty(ReflectionStrengthPropertyName);
    public static bool HasMaskProperty(this Material material) => material.HasProperty(MaskTexturePropertyName);

    public static void SetMainTexture(this Material material, Texture? texture)
    {
        if (Has(material, MainTexturePropertyName, "main texture"))
            material.SetTexture(MainTexturePropertyName, texture);
    }

    public static Texture? GetMainTexture(this Material material) =>
        Has(material, MainTexturePropertyName, "MainTexture") ? material.GetTexture(MainTexturePropertyName) : null;

    public static void SetColor(this Material material, Color color)
    {
        if (Has(material, ColorPropertyName, "Color"))
            material.SetColor(ColorPropertyName, color);
    }

    public static Color GetColor(this Material material) =>
        Has(material, ColorPropertyName, "Color") ? material.GetColor(ColorPropertyName) : Color.White;

    public static void SetBaseColor(this Material material, Color color)
    {
        if (Has(material, BaseColorPropertyName, "BaseColorPropertyName"))
            material.SetColor(BaseColorPropertyName, color);
    }

    public static Color GetBaseColor(this Material material) =>
        Has(material, BaseColorPropertyName, "base color") ? material.GetColor(BaseColorPropertyName) : Color.White;

    /// <summary>Sets the brightness of the material.</summary>
    public static void SetMainTexture(this Material material, float brightness) =>
        SetFloat(material, BrightnessPropertyName, "brightness", brightness);

    public static float GetBrightness(this Material material) => GetFloat(material, BrightnessPropertyName, "brightness");

    public static void SetBumpmap(this Material material, Texture? texture)
    {
        if (Has(material, BumpMapPropertyName, "bumpmap"))
            material.SetTexture(BumpMapPropertyName, texture);
    }

    public static Texture? GetBumpmap(this Material material) =>
        Has(material, BumpMapPropertyName, "BumpMapPropertyName") ? material.GetTexture(BumpMapPropertyName) : null;

    public static void SetSpecularity(this Material material, float value) =>
        SetFloat(material, SpecularityPropertyName, "Specularity", value);

    public static float GetSpecularity(this Material material) => GetFloat(material, SpecularityPropertyName, "Specularity");

    public static void SetReflectionTexture(this Material material, Texture? texture)
    {
        if (Has(material, ReflectionTexturePropertyName, "ReflectionTexture"))
            material.SetTexture(ReflectionTexturePropertyName, texture);
    }

    public static Texture? GetReflectionTexture(this Material material) =>
        Has(material, ReflectionTexturePropertyName, "ReflectionTexture")
            ? material.GetTexture(ReflectionTexturePropertyName)
            : null;

    public static void SetReflectionStrength(this Material material, float value) =>
        SetFloat(material, ReflectionStrengthPropertyName, "ReflectionStrength", value);

    public static float GetReflectionStrenght(this Material material) =>
        GetFloat(material, ReflectionStrengthPropertyName, "ReflectionStrength");

    /// <summary>Logs no error when the property is missing, because many shaders don't have it.</summary>
    public static void SetMask(this Material material, Texture? texture)
    {
        if (material.HasMaskProperty())
            material.SetTexture(MaskTexturePropertyName, texture);
    }

    public static Texture? GetMask(this Material material) =>
        material.HasMaskProperty() ? material.GetTexture(MaskTexturePropertyName) : null;

    private static void SetFloat(Material material, string name, string calledSo, float value)
    {
        if (Has(material, name, calledSo))
            material.SetFloat(name, value);
    }

    private static float GetFloat(Material material, string name, string calledSo) =>
        Has(material, name, calledSo) ? material.GetFloat(name) : 0;

    private static bool Has(Material material, string name, string calledSo)
    {
        if (material.HasProperty(name))
            return true;
        EngineLog.Error($"Shader {material.Shader.Name} does not have the {calledSo} property");
        return false;
    }
}
