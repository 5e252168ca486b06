namespace Gloamcraft.Platform;

/// <summary>Keywords of which one at most is on. They take consecutive bits of a variant.</summary>
public sealed record ShaderKeywordGroup(string[] Names, int FirstBit, bool Optional)
{
    public ulong Mask => ((1ul << Names.Length) - 1) << FirstBit;
}

internal enum BlendFactor : byte
{
    Zero,
    One,
    SourceColor,
    OneMinusSourceColor,
    SourceAlpha,
    OneMinusSourceAlpha,
    TargetColor,
    OneMinusTargetColor,
    TargetAlpha,
    OneMinusTargetAlpha,
}

internal enum CullMode : byte
{
    Back,
    Front,
    Off,
}

/// <summary>How the device combines a pass with what is there.</summary>
internal struct PassState
{
    public bool Blend;
    public BlendFactor Source;
    public BlendFactor Target;
    public bool DepthTest;
    public bool DepthWrite;
    public bool ColorWrite;
    public CullMode Cull;

    public static readonly PassState Opaque = new() { DepthTest = true, DepthWrite = true, ColorWrite = true };

    /// <summary>Marks where the nearest faces are, and shows nothing.</summary>
    public readonly PassState DepthOnly => this with { ColorWrite = false };

    /// <summary>Lays a premultiplied colour over what is there.</summary>
    public readonly PassState SeeThrough =>
        this with { Blend = true, Source = BlendFactor.One, Target = BlendFactor.OneMinusSourceAlpha, DepthWrite = false };
}

internal sealed record ShaderPass(string Name, PassState State, string Vertex, string Fragment);

/// <summary>What a shader file says: the head, and the program text of each pass.</summary>
internal sealed class ShaderSource
{
    public string Name = "";
    public string File = "";
    public int RenderQueue = 2000;
    public bool Fades;
    public readonly Dictionary<string, string> Tags = [];
    public readonly PropertyTable Defaults = new();
    public readonly List<ShaderKeywordGroup> KeywordGroups = [];
    public readonly List<ShaderPass> Passes = [];

    /// <summary>Text for other shaders to include; such a file has no passes.</summary>
    public string? Library;
}
