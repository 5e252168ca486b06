namespace Gloamcraft.Platform;

/// <summary>
/// A program for the device, read from one file. Its variants, one for each set of keywords in use, are compiled when
/// they are first drawn.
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

    /// <summary>Keywords that are always on, for shaders that are one variant of another.</summary>
    internal ulong FixedVariant { get; }

    public int RenderQueue => Source.RenderQueue;
    public int PassCount => Source.Passes.Count;

    /// <summary>In the order of the head, which is that of a variant's bits.</summary>
    public IReadOnlyList<ShaderKeywordGroup> KeywordGroups => Source.KeywordGroups;

    /// <summary>The declared properties with their default values.</summary>
    internal PropertyTable Defaults => Source.Defaults;

    /// <summary>The value of one of the tags in the head, such as "RenderType"; empty without one.</summary>
    public string Tag(string name) => Source.Tags.GetValueOrDefault(name, "");

    /// <summary>In each group of keywords exactly one is on: the first that is asked for, else the group's first.</summary>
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
