using System.Globalization;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Manages the shaders whose variants are selected by a number, and the global keywords.</summary>
public sealed class ShaderVariantManager : GenericSingleton<ShaderVariantManager>
{
    public static readonly IReadOnlyList<string> ShaderNames = ["PBR/PBR", "PBR/Figure", "PBR/FX/Animated", "PBR/Scenery"];

    private Dictionary<string, ShaderCollection>? nameToCollection;

    public IEnumerable<ShaderCollection> Collections => Known.Values;

    private Dictionary<string, ShaderCollection> Known => nameToCollection ??= ShaderNames.Select(Shader.Find).OfType<Shader>()
        .ToDictionary(shader => shader.Name, shader => new ShaderCollection(new SourceShader(shader)));

    public ShaderCollection? GetShaderCollection(string shaderName)
    {
        if (Known.TryGetValue(shaderName, out var collection))
            return collection;
        EngineLog.Error("The shader " + shaderName + " has no variants in the build.");
        return null;
    }

    /// <summary>Returns a variant with the global keywords, and adds them to the id.</summary>
    public Shader? RequestShader(string shaderName, ref ulong variantId) =>
        GetShaderCollection(shaderName)?.GetShaderVariant(ref variantId);

    public Shader? RequestShaderExact(string shaderName, ulong variantId) =>
        GetShaderCollection(shaderName)?.GetShaderVariantExact(variantId);

    public Shader? RequestShaderExact(string shaderName, IEnumerable<string> keywords) =>
        GetShaderCollection(shaderName) is { } collection
            ? collection.GetShaderVariantExact(collection.SourceShader.GenerateID(keywords))
            : null;

    /// <summary>Returns -1 when the shader or the keyword doesn't exist.</summary>
    public int GetKeywordIndex(string shaderName, string keyword) =>
        GetShaderCollection(shaderName)?.SourceShader.AllFeatures.IndexOf(keyword) ?? -1;

    public void ClearCache()
    {
        foreach (var collection in Collections)
            collection.ClearCache();
    }

    /// <summary>Returns all global keywords, each followed by "|".</summary>
    public string GetAppliedShaderKeywords() =>
        string.Concat(Collections.SelectMany(collection => collection.EnabledMulticompiles)
            .Select(forced => forced.Key.GetEnabledKeyword(forced.Value) + "|"));

    /// <summary>Splits "PBR/PBR/1A" into "PBR/PBR" and 26. Returns false when the name contains no number.</summary>
    public static bool GetNameAndVariant(string shaderName, out string baseShaderName, out ulong variantId)
    {
        var slash = shaderName.LastIndexOf('/');
        if (slash >= 0
            && ulong.TryParse(
                shaderName.AsSpan(slash + 1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out variantId))
        {
            baseShaderName = shaderName[..slash];
            return true;
        }

        baseShaderName = shaderName;
        variantId = 0;
        return false;
    }

    public static string GetVariantName(string shaderName, ulong variantId) => $"{shaderName}/{variantId:X}";
}
