namespace Gloamcraft.Platform;

/// <summary>Keywords of which at most one is enabled. They have consecutive bits in a variant's number.</summary>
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

/// <summary>Says how the result of a pass is combined with the existing image.</summary>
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

    /// <summary>Only writes the depth and no colour.</summary>
    public readonly PassState DepthOnly => this with { ColorWrite = false };

    /// <summary>Draws premultiplied colours over the existing image.</summary>
    public readonly PassState SeeThrough =>
        this with { Blend = true, Source = BlendFactor.One, Target = BlendFactor.OneMinusSourceAlpha, DepthWrite = false };
}

internal sealed record ShaderPass(string Name, PassState State, string Vertex, string Fragment);

/// <summary>The content of a shader file: the header and the code of each pass.</summary>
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

    /// <summary>Code that other shaders can include. A file with such code has no passes.</summary>
    public string? Library;
}
