using System.Globalization;

namespace Gloamcraft.Platform;

public sealed partial class Shader
{
    private static readonly Dictionary<string, Shader> ByName = [];
    private static bool indexed;

    /// <summary>
    /// By the name in its file's head; null when there is none. "Group/Name/1F" is the variant of "Group/Name" with these bits
    /// of its keywords, in the order of the head.
    /// </summary>
    public static Shader? Find(string name)
    {
        if (ByName.TryGetValue(name, out var known) && known.Alive())
            return known;
        if (!indexed)
        {
            indexed = true;
            // By their extension: asking for the type would open every file there is.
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

    /// <summary>The content has changed: names are looked up anew.</summary>
    internal static void ForgetNames()
    {
        ByName.Clear();
        indexed = false;
    }

    internal static Shader Read(ContentFile file) =>
        new(ShaderParser.Parse(file.ReadText(), file.DisplayName, path => Content.Load<Shader>(path)?.Source.Library));
}
