namespace Gloamcraft.Framework;

public static partial class MaterialExtensions
{
    private static readonly int Alpha = ShaderProperty.Id("_Alpha");

    public static void DisableAllKeywords(this Material material)
    {
        for (var i = material.Keywords.Count - 1; i >= 0; i--)
            material.DisableKeyword(material.Keywords[i]);
    }

    /// <summary>Sets the alpha of the material's colour, or its separate alpha property when it has no colour.</summary>
    public static void SetAlpha(this Material material, float alpha)
    {
        if (material.HasProperty(ShaderProperty.Color))
            material.SetColor(ShaderProperty.Color, material.GetColor(ShaderProperty.Color).GetWithAlpha(alpha));
        else if (material.HasProperty(Alpha))
            material.SetFloat(Alpha, alpha);
    }
}
