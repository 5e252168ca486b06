namespace Gloamcraft.Platform;

public sealed partial class Shader
{
    private static readonly List<string> GlobalKeywords = [];

    /// <summary>Values that every shader sees that neither declares nor is given one of its own.</summary>
    internal static PropertyTable Globals { get; } = new();

    internal static int GlobalKeywordVersion { get; private set; }

    public static void SetGlobalFloat(string name, float value) => Globals.Set(ShaderProperty.Id(name), value);
    public static void SetGlobalVector(string name, Vector4 value) => Globals.Set(ShaderProperty.Id(name), value);
    public static void SetGlobalVectors(int id, ReadOnlySpan<Vector4> values) => Globals.Set(id, values);
    public static void SetGlobalColor(string name, Color value) =>
        SetGlobalVector(name, new Vector4(value.r, value.g, value.b, value.a));
    public static void SetGlobalTexture(string name, Texture? value) => Globals.Set(ShaderProperty.Id(name), value);
    public static void SetGlobalMatrix(string name, in Matrix4x4 value) => Globals.Set(ShaderProperty.Id(name), value);

    public static void EnableGlobalKeyword(string keyword)
    {
        if (GlobalKeywords.Contains(keyword))
            return;
        GlobalKeywords.Add(keyword);
        GlobalKeywordVersion++;
    }

    public static void DisableGlobalKeyword(string keyword)
    {
        if (GlobalKeywords.Remove(keyword))
            GlobalKeywordVersion++;
    }

    /// <summary>In each group of keywords exactly one is on: the first that is asked for, else the group's first.</summary>
    internal ulong VariantOf(List<string> keywords)
    {
        var variant = FixedVariant;
        foreach (var group in Source.KeywordGroups)
        {
            var chosen = -1;
            for (var i = 0; i < group.Names.Length && chosen < 0; i++)
            {
                var name = group.Names[i];
                if (keywords.Contains(name) || GlobalKeywords.Contains(name))
                    chosen = i;
            }
            if ((FixedVariant & group.Mask) != 0)
                continue;
            if (chosen < 0 && !group.Optional)
                chosen = 0;
            if (chosen >= 0)
                variant |= 1ul << (group.FirstBit + chosen);
        }
        return variant;
    }
}
