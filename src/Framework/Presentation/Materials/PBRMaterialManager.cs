namespace Gloamcraft.Framework;

/// <summary>All living materials with variants; forces keywords on them.</summary>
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

    /// <summary>Each material has the keyword's group again as it was authored.</summary>
    public void DisableGlobalFeature(string keyword)
    {
        foreach (var collection in ShaderVariantManager.Instance.Collections)
            collection.DisableGlobalFeature(keyword);
        foreach (var material in materials)
            material.RestoreFeature(keyword);
    }
}
