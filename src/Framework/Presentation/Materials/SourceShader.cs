using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>The keywords of a shader whose variants materials choose by number: bit i is keyword i of its head.</summary>
public sealed class SourceShader
{
    private readonly Dictionary<string, Multicompile> multicompileDictionary = [];

    public SourceShader(Shader shader)
    {
        ShaderName = shader.Name;
        foreach (var group in shader.KeywordGroups)
        {
            AllFeatures.AddRange(group.Names);
            if (group.Optional)
                continue;
            var multicompile = new Multicompile(group.Names, group.FirstBit);
            foreach (var keyword in group.Names)
                multicompileDictionary.Add(keyword, multicompile);
        }
    }

    public string ShaderName { get; }

    public List<string> AllFeatures { get; } = [];

    /// <summary>The number of the keywords; one that the shader lacks is a caller's error.</summary>
    public ulong GenerateID(IEnumerable<string> enabledKeywords) => enabledKeywords.Aggregate(0ul, (id, keyword) =>
        AllFeatures.IndexOf(keyword) is >= 0 and var index ? id.SetBit(index, true) : throw new KeyNotFoundException(keyword));

    public List<string> GenerateKeywords(ulong variantId) => [.. AllFeatures.Where((_, index) => variantId.IsBitSet(index))];

    /// <summary>The group that a keyword belongs to.</summary>
    public Multicompile? GetMulticompileByName(string keyword) => multicompileDictionary.GetValueOrDefault(keyword);

    /// <summary>Keywords of which exactly one is on.</summary>
    public sealed class Multicompile(string[] keywords, int firstBit)
    {
        public IReadOnlyList<string> Keywords { get; } = keywords;

        /// <summary>All bits but the group's own.</summary>
        public ulong DisableAllMask { get; } = ~(((1ul << keywords.Length) - 1) << firstBit);

        public ulong EnableMask(string keyword) => 1ul << firstBit + Array.IndexOf(keywords, keyword);

        public string? GetEnabledKeyword(ulong variantId) =>
            Array.Find(keywords, keyword => (variantId & EnableMask(keyword)) != 0);
    }
}
