using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>
/// The keywords of a shader whose variants are selected by a number. Bit i stands for keyword i in the header of the shader's
/// source.
/// </summary>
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

    /// <summary>Returns the id for a set of keywords. An unknown keyword throws an exception.</summary>
    public ulong GenerateID(IEnumerable<string> enabledKeywords) => enabledKeywords.Aggregate(0ul, (id, keyword) =>
        AllFeatures.IndexOf(keyword) is >= 0 and var index ? id.SetBit(index, true) : throw new KeyNotFoundException(keyword));

    public List<string> GenerateKeywords(ulong variantId) => [.. AllFeatures.Where((_, index) => variantId.IsBitSet(index))];

    /// <summary>Returns the group that contains the keyword.</summary>
    public Multicompile? GetMulticompileByName(string keyword) => multicompileDictionary.GetValueOrDefault(keyword);

    /// <summary>A group of keywords of which exactly one is enabled.</summary>
    public sealed class Multicompile(string[] keywords, int firstBit)
    {
        public IReadOnlyList<string> Keywords { get; } = keywords;

        /// <summary>Contains all bits except those of the group.</summary>
        public ulong DisableAllMask { get; } = ~(((1ul << keywords.Length) - 1) << firstBit);

        public ulong EnableMask(string keyword) => 1ul << firstBit + Array.IndexOf(keywords, keyword);

        public string? GetEnabledKeyword(ulong variantId) =>
            Array.Find(keywords, keyword => (variantId & EnableMask(keyword)) != 0);
    }
}
