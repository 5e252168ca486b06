namespace Gloamcraft.Framework;

/// <summary>All variants of a shader, and the keywords that are set for all materials.</summary>
public sealed class ShaderCollection(SourceShader sourceShader)
{
    private readonly Dictionary<ulong, Shader> variants = [];

    public SourceShader SourceShader { get; } = sourceShader;

    /// <summary>The groups with a global keyword, and the bit of that keyword.</summary>
    public Dictionary<SourceShader.Multicompile, ulong> EnabledMulticompiles { get; } = [];

    /// <summary>Returns a variant with the global keywords, and adds them to the id.</summary>
    public Shader? GetShaderVariant(ref ulong variantId)
    {
        foreach (var (group, enableMask) in EnabledMulticompiles)
            variantId = variantId.ApplyBitMask(enableMask, group.DisableAllMask);
        return GetShaderVariantExact(variantId);
    }

    public Shader? GetShaderVariantExact(ulong variantId)
    {
        if (variants.TryGetValue(variantId, out var known) && known.Alive())
            return known;
        if (Shader.Find(ShaderVariantManager.GetVariantName(SourceShader.ShaderName, variantId)) is not { } shader)
            return null;
        return variants[variantId] = shader;
    }

    public void EnableGlobalFeature(string shaderKeyword)
    {
        if (SourceShader.GetMulticompileByName(shaderKeyword) is { } group)
            EnabledMulticompiles[group] = group.EnableMask(shaderKeyword);
    }

    /// <summary>The argument can be any keyword of the group.</summary>
    public void DisableGlobalFeature(string shaderKeyword)
    {
        if (SourceShader.GetMulticompileByName(shaderKeyword) is { } group)
            EnabledMulticompiles.Remove(group);
    }

    /// <summary>Removes a variant from the cache, so that it is loaded again when it is needed.</summary>
    public void RemoveShader(ulong variantId) => variants.Remove(variantId);

    public void ClearCache() => variants.Clear();
}
