using System.Globalization;

namespace Gloamcraft.Platform;

public sealed partial class Shader
{
    private static readonly Dictionary<string, Shader> ByName = [];
    private static bool indexed;

    /// <summary>
    /// Finds a shader by the name in its file's header, or returns null. "Group/Name/1F" is the variant of "Group/Name" whose
    /// keywords are given by these hexadecimal bits, in the order of the header.
    /// </summary>
    public static Shader? Find(string name)
    {
        if (ByName.TryGetValue(name, out var known) && known.Alive())
            return known;
        if (!indexed)
        {
            indexed = true;
            // The extension is checked first, because checking the type would load every file.
            foreach (var file in Content.Files)
            {
                if (file.Extension == ".glsl" && Content.Load<Shader>(file.Path) is { } shader)
                    ByName[shader.Name] = shader;
            }
            return Find(name);
        }
        var slash = name.LastIndexOf('/');
        if (slash < 0
            || !ulong.TryParse(name[(slash + 1)..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var variant)
            || !ByName.TryGetValue(name[..slash], out var whole))
        {
            return null;
        }
        return ByName[name] = new Shader(whole.Source, variant) { Name = name };
    }

    /// <summary>Clears the index of names after the content has changed.</summary>
    internal static void ForgetNames()
    {
        ByName.Clear();
        indexed = false;
    }

    internal static Shader Read(ContentFile file) =>
        new(ShaderParser.Parse(file.ReadText(), file.DisplayName, path => Content.Load<Shader>(path)?.Source.Library));
}
