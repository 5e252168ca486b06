namespace Gloamcraft.Platform;

/// <summary>
/// A program for the graphics device that is read from a file. There is a variant for each used combination of keywords, which is
/// compiled when it is first drawn.
/// </summary>
public sealed partial class Shader : EngineObject
{
    internal Shader(ShaderSource source, ulong fixedVariant = 0)
    {
        Source = source;
        FixedVariant = fixedVariant;
        Name = source.Name;
    }

    internal ShaderSource Source { get; }

    /// <summary>Keywords that are always enabled. It is used for shaders that are a variant of another shader.</summary>
    internal ulong FixedVariant { get; }

    public int RenderQueue => Source.RenderQueue;
    public int PassCount => Source.Passes.Count;

    /// <summary>In the order of the header, which is also the order of the bits in a variant's number.</summary>
    public IReadOnlyList<ShaderKeywordGroup> KeywordGroups => Source.KeywordGroups;

    /// <summary>The declared properties with their default values.</summary>
    internal PropertyTable Defaults => Source.Defaults;

    /// <summary>Returns the value of a tag in the header, such as "RenderType", or an empty text.</summary>
    public string Tag(string name) => Source.Tags.GetValueOrDefault(name, "");

    /// <summary>
    /// Exactly one keyword of each group is enabled. It is the first one that is in the list, or else the first one of the group.
    /// </summary>
    internal ulong VariantOf(List<string> keywords)
    {
        var variant = FixedVariant;
        foreach (var group in Source.KeywordGroups)
        {
            if ((FixedVariant & group.Mask) != 0)
                continue;
            var chosen = -1;
            for (var i = 0; i < group.Names.Length && chosen < 0; i++)
            {
                if (keywords.Contains(group.Names[i]))
                    chosen = i;
            }
            if (chosen < 0 && !group.Optional)
                chosen = 0;
            if (chosen >= 0)
                variant |= 1ul << (group.FirstBit + chosen);
        }
        return variant;
    }
}
