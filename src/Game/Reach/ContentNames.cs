using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Collects all class names and values from the content files.</summary>
internal sealed partial class ContentNames
{
    public ContentNames()
    {
        foreach (var file in Content.Files.ToList())
        {
            // Texts for players do not refer to other content.
            if (file.IsBelow("Localizations") || file.IsBelow("Translations"))
                continue;
            using var text = new StreamReader(new MemoryStream(file.ReadBytes()));
            if (file.Extension is ".xml" or ".scene" or ".svg")
                Read(XDocument.Load(text).Root!);
            else if (file.Extension is ".txt" or ".json" or ".glsl")
                Values.UnionWith(Words().Matches(text.ReadToEnd()).Select(word => word.Value));
        }
    }

    public HashSet<string> Classes { get; } = new(StringComparer.OrdinalIgnoreCase);
    public HashSet<string> Values { get; } = new(StringComparer.OrdinalIgnoreCase);

    private void Read(XElement root)
    {
        foreach (var element in root.DescendantsAndSelf())
        {
            Classes.Add(element.Name.LocalName);
            var texts = element.Attributes().Select(attribute => attribute.Value);
            foreach (var text in element.HasElements ? texts : texts.Append(element.Value))
                Values.UnionWith(text.Split('|', StringSplitOptions.TrimEntries));
        }
    }

    [GeneratedRegex(@"[\w/.*-]+")]
    private static partial Regex Words();
}
