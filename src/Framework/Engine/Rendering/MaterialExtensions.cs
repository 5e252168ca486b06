namespace Gloamcraft.Framework;

public static partial class MaterialExtensions
{
    private static readonly int Alpha = ShaderProperty.Id("_Alpha");

    public static void DisableAllKeywords(this Material material)
    {
        for (var i = material.Keywords.Count - 1; i >= 0; i--)
            material.DisableKeyword(material.Keywords[i]);
    }

    /// <summary>Of the colour if the material has one, else its plain alpha.</summary>
    public static void SetAlpha(this Material material, float alpha)
    {
        if (material.HasProperty(ShaderProperty.Color))
            material.SetColor(ShaderProperty.Color, material.GetColor(ShaderProperty.Color).GetWithAlpha(alpha));
        else if (material.HasProperty(Alpha))
            material.SetFloat(Alpha, alpha);
    }
}
