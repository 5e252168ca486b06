namespace Gloamcraft.Framework;

/// <summary>All variants of one shader, and the keywords that are forced on every material.</summary>
public sealed class ShaderCollection(SourceShader sourceShader)
{
    private readonly Dictionary<ulong, Shader> variants = [];

    public SourceShader SourceShader { get; } = sourceShader;

    /// <summary>The forced groups, each with the bit of its keyword.</summary>
    public Dictionary<SourceShader.Multicompile, ulong> EnabledMulticompiles { get; } = [];

    /// <summary>The id comes back with the forced keywords in it.</summary>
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

    /// <summary>Any keyword of the group will do.</summary>
    public void DisableGlobalFeature(string shaderKeyword)
    {
        if (SourceShader.GetMulticompileByName(shaderKeyword) is { } group)
            EnabledMulticompiles.Remove(group);
    }

    /// <summary>It is looked up anew when it is next asked for.</summary>
    public void RemoveShader(ulong variantId) => variants.Remove(variantId);

    public void ClearCache() => variants.Clear();
}
