using System.Globalization;
using System.Text;

namespace Gloamcraft.Platform;

/// <summary>
/// Parses a shader file. It begins with a header, which has one directive per line. The program code follows after "@vertex" and
/// "@fragment". Code after "@both" is added to both of them. "@pass name" begins another pass, whose state directives come next.
/// <code>
/// shader "Group/Name"
/// tag RenderType Transparent
/// queue 3000
/// texture _MainTex white
/// float _Alpha 1
/// vector _Range 0 0 1 1
/// color _Tint #ffffff
/// keywords FIRST SECOND      exactly one is enabled, by default the first
/// feature SHINY              can be enabled
/// blend One OneMinusSourceAlpha
/// depth test                 off, test (without writing) or write
/// cull off                   back, front or off
/// write depth                doesn't write the colour
/// fades                      opaque, but transparent while _Alpha or the alpha of _Color is below 1
/// </code>
/// A file that begins with "library" instead of "shader" contains code after "@both" that others can include:
/// #include "Shaders/PlainVertex".
/// </summary>
internal sealed class ShaderParser
{
    private readonly ShaderSource source = new();
    private readonly Func<string, string?> include;
    private readonly StringBuilder both = new();
    private readonly StringBuilder vertex = new();
    private readonly StringBuilder fragment = new();
    private PassState commonState = PassState.Opaque;
    private PassState state;
    private string passName = "";
    private StringBuilder? section;
    private int line;
    private int bits;
    private bool isLibrary;

    private ShaderParser(string file, Func<string, string?> include)
    {
        source.File = file;
        this.include = include;
        state = commonState;
    }

    /// <summary>Throws a <see cref="FormatException"/> with the file and line of an error.</summary>
    public static ShaderSource Parse(string text, string file, Func<string, string?>? include = null)
    {
        var parser = new ShaderParser(file, include ?? (_ => null));
        foreach (var row in text.ReplaceLineEndings("\n").Split('\n'))
        {
            parser.line++;
            parser.Read(row);
        }
        parser.EndPass();
        if (parser.isLibrary)
            parser.source.Library = parser.both.ToString();
        else if (parser.source.Passes.Count == 0)
            throw parser.Fault("the shader has no program");
        if (parser.source.Name.Length == 0)
            throw parser.Fault("the shader has no name");
        return parser.source;
    }

    private void Read(string row)
    {
        var trimmed = row.Trim();
        if (trimmed.StartsWith('@'))
            BeginSection(trimmed);
        else if (section != null && trimmed.StartsWith("#include"))
            section.AppendLine(Include(trimmed["#include".Length..].Trim(' ', '"'))).AppendLine($"#line {line + 1}");
        else if (section != null)
            section.AppendLine(row);
        else if (trimmed.Length > 0 && !trimmed.StartsWith("//"))
            ReadDirective(trimmed);
    }

    private void BeginSection(string mark)
    {
        switch (mark.Split(' ')[0])
        {
            case "@both":
                section = both;
                break;
            case "@vertex":
                section = vertex;
                break;
            case "@fragment":
                section = fragment;
                break;
            case "@pass":
                EndPass();
                passName = mark["@pass".Length..].Trim();
                state = commonState;
                section = null;
                return;
            default:
                throw Fault($"unknown section '{mark}'");
        }
        // Makes the compiler report the line numbers of this file.
        section.AppendLine($"#line {line + 1}");
    }

    private string Include(string path) => include(path) ?? throw Fault($"there is no '{path}' to include");

    private void EndPass()
    {
        if (vertex.Length > 0 || fragment.Length > 0)
        {
            if (vertex.Length == 0 || fragment.Length == 0)
                throw Fault("a pass needs @vertex and @fragment");
            source.Passes.Add(new ShaderPass(passName, state, both.ToString() + vertex, both.ToString() + fragment));
        }
        else if (source.Passes.Count == 0)
        {
            commonState = state;
        }
        vertex.Clear();
        fragment.Clear();
    }

    private void ReadDirective(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var rest = text[words[0].Length..].Trim();
        switch (words[0])
        {
            case "shader":
                source.Name = rest.Trim('"');
                break;
            case "library":
                source.Name = rest.Trim('"');
                isLibrary = true;
                break;
            case "tag" when words.Length == 3:
                source.Tags[words[1]] = words[2];
                break;
            case "queue" when words.Length == 2:
                source.RenderQueue = (int)Number(words[1]);
                break;
            case "texture" or "float" or "vector" or "color" when words.Length >= 2:
                ReadProperty(words, text);
                break;
            case "fades":
                source.Fades = true;
                break;
            case "keywords":
                AddKeywords(words[1..], false);
                break;
            case "feature":
                for (var i = 1; i < words.Length; i++)
                    AddKeywords([words[i]], true);
                break;
            default:
                ReadState(words);
                break;
        }
    }

    private void ReadProperty(string[] words, string text)
    {
        var id = ShaderProperty.Id(words[1]);
        var value = string.Join(' ', words[2..]);
        switch (words[0])
        {
            case "texture":
                if (value is not ("" or "white"))
                    throw Fault($"a texture starts as white, not as '{value}'");
                source.Defaults.Set(id, (Texture?)null);
                break;
            case "float":
                source.Defaults.Set(id, value.Length == 0 ? 0 : Number(value));
                break;
            case "vector":
                source.Defaults.Set(id, Vector4.TryParse(value, null, out var vector) ? vector : throw Fault(text));
                break;
            default:
                source.Defaults.Set(id, Color.TryParse(value, null, out var color) ? (Vector4)color : throw Fault(text));
                break;
        }
    }

    private void AddKeywords(string[] names, bool optional)
    {
        if (bits + names.Length > 64)
            throw Fault("a shader has at most 64 keywords");
        source.KeywordGroups.Add(new ShaderKeywordGroup(names, bits, optional));
        bits += names.Length;
    }

    private void ReadState(string[] words)
    {
        switch (words)
        {
            case ["blend", "off"]:
                state.Blend = false;
                break;
            case ["blend", var from, var to]:
                state.Blend = true;
                state.Source = Choice<BlendFactor>(from);
                state.Target = Choice<BlendFactor>(to);
                break;
            case ["depth", "off" or "test" or "write"]:
                state.DepthTest = words[1] != "off";
                state.DepthWrite = words[1] == "write";
                break;
            case ["write", "depth"]:
                state.ColorWrite = false;
                break;
            case ["cull", var side]:
                state.Cull = Choice<CullMode>(side);
                break;
            default:
                throw Fault($"'{string.Join(' ', words)}' is not understood");
        }
    }

    private T Choice<T>(string word) where T : struct, Enum =>
        Enum.TryParse(word, true, out T value) ? value : throw Fault($"'{word}' is no {typeof(T).Name}");

    private float Number(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw Fault($"'{word}' is no number");

    private FormatException Fault(string message) => new($"{source.File}({line}): {message}");
}
