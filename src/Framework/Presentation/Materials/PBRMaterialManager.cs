namespace Gloamcraft.Framework;

/// <summary>Manages all materials with shader variants, and sets global keywords for them.</summary>
public sealed class PBRMaterialManager : GenericSingleton<PBRMaterialManager>
{
    private readonly List<PBRMaterial> materials = new(256);

    public void Add(PBRMaterial material)
    {
        if (!materials.Contains(material))
            materials.Add(material);
    }

    public void Remove(PBRMaterial material) => materials.Remove(material);

    public void EnableGlobalFeature(string keyword)
    {
        foreach (var collection in ShaderVariantManager.Instance.Collections)
            collection.EnableGlobalFeature(keyword);
        foreach (var material in materials)
            material.UpdateShader();
    }

    /// <summary>Resets the group of the keyword to its original state in all materials.</summary>
    public void DisableGlobalFeature(string keyword)
    {
        foreach (var collection in ShaderVariantManager.Instance.Collections)
            collection.DisableGlobalFeature(keyword);
        foreach (var material in materials)
            material.RestoreFeature(keyword);
    }
}
